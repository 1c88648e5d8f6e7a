namespace Studio.Game;

/// <summary>How often members may ask for one type of help, and how often they may give it.</summary>
/// <param name="ReceiverLimitCount">So often a member may ask.</param>
/// <param name="ReceiverLimitFreq">Within so many seconds.</param>
/// <param name="ClickerLimitCount">So often a member may help.</param>
/// <param name="ClickerLimitFreq">Within so many seconds.</param>
public sealed record TeamRequestConfiguration(
    string RequestType, int ReceiverLimitCount, int ReceiverLimitFreq, int ClickerLimitCount, int ClickerLimitFreq)
{
    public static TeamRequestConfiguration Parse(string requestType, Dictionary<string, object?> raw) => new(
        requestType, raw.SafeGetInt("ReceiverLimitCount"), raw.SafeGetInt("ReceiverLimitFreq"), raw.SafeGetInt("ClickerLimitCount"),
        raw.SafeGetInt("ClickerLimitFreq"));
}
