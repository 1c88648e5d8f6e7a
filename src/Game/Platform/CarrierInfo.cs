namespace Studio.Game;

/// <summary>Returns the name of the device's mobile network.</summary>
public static class CarrierInfo
{
    public static string GetCarrierName() => GameApp.Current.Device.NetworkOperatorName is { Length: > 0 } name ? name : "Unknown";
}
