/*
 * Answers without looking at the action, the player or the settings, so the rate is constant.
 */
namespace Studio.Game;

/// <summary>Sends all events.</summary>
public sealed class PermissiveAnalyticsSampler : IAnalyticsSampler
{
    private const float All = 100;

    public bool ShouldFireCount(string action, out float rate)
    {
        rate = All;
        return true;
    }

    public float GetGlobalSampleRate() => All;

    public bool IsGloballySampled() => false;
}
