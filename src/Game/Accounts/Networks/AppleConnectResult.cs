namespace Studio.Game;

/// <summary>How a sign-in with the account of the phone's maker ended.</summary>
public sealed class AppleConnectResult : PartnerConnectResult;
