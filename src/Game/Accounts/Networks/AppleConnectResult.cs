namespace Studio.Game;

/// <summary>The result of signing in with the account of the phone's manufacturer.</summary>
public sealed class AppleConnectResult : PartnerConnectResult;
