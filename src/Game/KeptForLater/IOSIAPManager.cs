namespace Studio.Game;

/// <summary>Buys products in the store of iPhones.</summary>
public sealed class IOSIAPManager() : StoreIAPManager("IPhonePlayer", "iOS");
