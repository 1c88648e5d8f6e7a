namespace Studio.Game;

/// <summary>The limits for one type of help.</summary>
/// <param name="ReceiverLimitCount">How often a member can ask for help within <paramref name="ReceiverLimitFreq"/>.</param>
/// <param name="ReceiverLimitFreq">The period in seconds.</param>
/// <param name="ClickerLimitCount">How often a member can help within <paramref name="ClickerLimitFreq"/>.</param>
/// <param name="ClickerLimitFreq">The period in seconds.</param>
public sealed record TeamRequestConfiguration(
    string RequestType, int ReceiverLimitCount, int ReceiverLimitFreq, int ClickerLimitCount, int ClickerLimitFreq)
{
    public static TeamRequestConfiguration Parse(string requestType, Dictionary<string, object?> raw) => new(
        requestType, raw.SafeGetInt("ReceiverLimitCount"), raw.SafeGetInt("ReceiverLimitFreq"), raw.SafeGetInt("ClickerLimitCount"),
        raw.SafeGetInt("ClickerLimitFreq"));
}
