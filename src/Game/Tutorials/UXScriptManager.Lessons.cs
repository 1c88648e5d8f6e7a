namespace Studio.Game;

// Decides which tutorial the lobby starts, and when a postponed one starts again. The driver decides when a tutorial is postponed.
public sealed partial class UXScriptManager
{
    private const string AchievementsFlag = "achievements_ftue_seen";

    /// <summary>The contexts of tutorials that introduce features.</summary>
    private static readonly UxScriptContext[] _featureContexts =
        [UxScriptContext.LobbyScreenContext, UxScriptContext.LobbyScreenContextAchievements, UxScriptContext.LobbyScreenContextEvents];

    /// <summary>
    /// The postponed scripts. Others take precedence, so that a script that can't be completed now doesn't block them. The value is the name of the
    /// element that was missing, or empty.
    /// </summary>
    private readonly Dictionary<EntityTemplate, string> _putOff = [];

    /// <summary>
    /// True if the player has turned the last tutorial away. The lobby's next visit then has none, so that prizes and news can be shown.
    /// </summary>
    private bool _wasTurnedAway;

    /// <summary>True if a tutorial that introduces a feature is waiting in the lobby.</summary>
    public bool HasLesson => Array.Exists(_featureContexts, context => HasUpcomingScript(context));

    /// <summary>
    /// Starts the tutorial of the feature that was unlocked first. Does nothing if the player has recently been told about something new, or if the
    /// announcement of an older feature is still pending.
    /// </summary>
    /// <param name="contexts">The contexts that are possible in the lobby's current state.</param>
    public bool BeginLesson(IEnumerable<UxScriptContext> contexts)
    {
        if (FtueUnlockingFeaturesManager.HasHeardNews)
        {
            return false;
        }

        if (ServiceLocator.Zomper.HasPlayerTurnMatch(out _) && ET.Get(KnownETs.FtueLobbyNewGame) is { } wayToMatch && !IsUXScriptComplete(wayToMatch))
        {
            // Another player is waiting for this player's turn. That match teaches the same things.
            CompleteFTUEScriptCommand.Create(wayToMatch).Enqueue().WrapErrors();
            return false;
        }

        if (_wasTurnedAway)
        {
            _wasTurnedAway = false;
            return false;
        }

        var due =
            from context in contexts
            let script = Peek(context)
            where script is not null
            let opening = Feature.GetOpeningMatch(script!.Requirements)
            orderby opening
            select (Context: context, Opening: opening);
        if (due.ToList() is not [var next, ..] || HomePrompts.OpeningOfNews < next.Opening)
        {
            return false;
        }

        if (next.Context == UxScriptContext.LobbyScreenContext)
        {
            Stats.Count(StatsAction.ftue_view_main_lobby);
        }
        else if (next.Context == UxScriptContext.LobbyScreenContextAchievements)
        {
            SetFlagCommand.Create(AchievementsFlag, 1).Enqueue().WrapErrors();
        }

        return LookForAndStartScripts(next.Context);
    }

    /// <summary>Called when the driver has postponed a script.</summary>
    /// <param name="missed">
    /// The name of the element that the script was waiting for, for example because the services are offline. Empty if none was missing.
    /// </param>
    /// <param name="isTurnedAway">Whether the player ignored the tutorial and did something else.</param>
    internal void OnScriptPutOff(EntityTemplate et, string missed, bool isTurnedAway)
    {
        _wasTurnedAway = isTurnedAway;
        _putOff[et] = missed;
        OnBeforeUXScriptEnded?.Invoke(et);
        Forget(et);
    }

    /// <summary>
    /// Returns true if the element that the script was missing still doesn't exist. Starting it would only keep other messages from being shown.
    /// </summary>
    private bool IsInVain(EntityTemplate et) =>
        _putOff.GetValueOrDefault(et) is { Length: > 0 } missed && ServiceLocator.UI.GetHighlightableElements(missed, errorOnMissing: false).Count == 0;
}
