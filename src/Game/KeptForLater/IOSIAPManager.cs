namespace Studio.Game;

/// <summary>Handles purchases in the iPhone's store.</summary>
public sealed class IOSIAPManager() : StoreIAPManager("IPhonePlayer", "iOS");
