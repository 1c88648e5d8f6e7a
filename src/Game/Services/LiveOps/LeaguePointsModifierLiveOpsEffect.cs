/*
 * Reads a multiplier and the actions it applies to from a campaign's raw data. The base class
 * calls Read once while parsing and drops the effect if it returns false; afterwards IsFor tells
 * whether an action gets the multiplier.
 */
namespace Studio.Game;

/// <summary>Increases the league points of some actions.</summary>
public sealed class LeaguePointsModifierLiveOpsEffect : BaseLiveOpsEffect
{
    private const string All = "*";

    private static readonly Logger _log = Logger.For<LeaguePointsModifierLiveOpsEffect>();

    /// <summary>Always greater than 1.</summary>
    public float Multiplier { get; private set; }

    public List<string> Actions { get; } = [];

    /// <summary>
    /// The match is exact and case-sensitive, and a "*" in the list covers every action.
    /// </summary>
    public bool IsFor(string action) => Actions.Contains(action) || Actions.Contains(All);

    protected override bool Read(Dictionary<string, object?> raw, LiveOpsInstance instance)
    {
        var config = raw.SafeGetDict("LeaguePointModifier");
        var actions = config?.SafeGetList("Actions");
        Multiplier = config?.SafeGetFloat("Multiplier") ?? 0;
        // The first fault found wins, so the order matters: a missing config also leaves the
        // multiplier at 0 and must be reported first. A multiplier of exactly 1 is rejected, 1.5
        // passes.
        string? fault = config is null ? "raw config was not present"
            : Multiplier <= 1 ? $"raw config had a bad multiplier {Multiplier}"
            : actions is null ? "raw config had no actions list"
            : actions.Count == 0 ? "raw config had an empty actions list"
            : !actions.TrueForAll(action => action is string { Length: > 0 }) ? "action wasn't a string"
            : null;
        if (fault is not null)
        {
            _log.Error($"Failed to parse league points live ops effect, {fault}");
            return false;
        }

        Actions.AddRange(actions!.OfType<string>());
        return true;
    }
}
