using System.Diagnostics.CodeAnalysis;

namespace Studio.Game;

/// <summary>The settings for matches of one format and mode: goal, turn time, rewards, bots and prepared dice.</summary>
public sealed partial class MatchTuningComponent
{
    private static readonly Logger _log = Logger.For<MatchTuningComponent>();

    /// <summary>
    /// Returns the tuning for a format and mode. Falls back to the first tuning of the format, then to defaults with which the match can continue.
    /// </summary>
    public static MatchTuningComponent GetMatchTuning(string format, string mode)
    {
        var entries = ServiceLocator.GlobalEntityTemplateManager
            .GetEntityTemplatesByTag(EntityTag.MatchTuning, includeAbstract: false)
            .ConvertAll(et => et.Components.MatchTuning);
        if (TryGetMatchTuning(entries, format, mode, out var tuning))
        {
            return tuning;
        }

        if (TryGetMatchTuning(entries, format, "", out tuning))
        {
            _log.Error($"There is no MatchTuning for the mode '{mode}', so its matches use the rules and rewards of '{tuning.ModeFilter}'");
            return tuning;
        }

        _log.Error($"Could not find MatchTuning with format:{format.ToLowerInvariant()}");
        return new()
        {
            FormatFilter = format,
            ModeFilter = mode,
            PlayerTurnTime = 300,
            BotDifficultyEtid = KnownETs.BotDifficultyDefault,
            BotsPlayImmediately = true,
        };
    }

    /// <summary>Finds the first matching entry. An empty mode matches all entries.</summary>
    public static bool TryGetMatchTuning(
        IReadOnlyList<MatchTuningComponent> entries, string format, string mode, [NotNullWhen(true)] out MatchTuningComponent? tuning)
    {
        tuning = entries.FirstOrDefault(e =>
            e.FormatFilter.Equals(format, StringComparison.OrdinalIgnoreCase)
            && (mode.Length == 0 || e.ModeFilter.Equals(mode, StringComparison.OrdinalIgnoreCase)));
        return tuning is not null;
    }
}
