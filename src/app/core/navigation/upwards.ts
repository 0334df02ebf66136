import { type AnimationBuilder, createAnimation } from '@ionic/core/components';

/** For `pop`: the page slides out at the top. */
export const upwards: AnimationBuilder = (_, { enteringEl, leavingEl }) => {
  const beneath = createAnimation().addElement(enteringEl).beforeRemoveClass('ion-page-invisible');
  const page = createAnimation().addElement(leavingEl).fromTo('transform', 'translateY(0)', 'translateY(-100%)');
  return createAnimation().duration(400).easing('ease-in').addAnimation([beneath, page]);
};
