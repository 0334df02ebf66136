package coop.pocketbank.app;

import com.getcapacitor.BridgeActivity;

public class MainActivity extends BridgeActivity {}
