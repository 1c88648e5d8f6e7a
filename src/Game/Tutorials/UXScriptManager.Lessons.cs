namespace Studio.Game;

// Which tutorial the lobby begins, and when one comes again that the player has left. When he has left it, the driver knows.
public sealed partial class UXScriptManager
{
    private const string AchievementsFlag = "achievements_ftue_seen";

    /// <summary>Where the tutorials begin that lead to features.</summary>
    private static readonly UxScriptContext[] _featureContexts =
        [UxScriptContext.LobbyScreenContext, UxScriptContext.LobbyScreenContextAchievements, UxScriptContext.LobbyScreenContextEvents];

    /// <summary>Others go first, so that one which can't be finished now keeps none back. Each with what it has pointed at in vain, if that was so.</summary>
    private readonly Dictionary<EntityTemplate, string> _putOff = [];

    /// <summary>The player has turned the last tutorial away. The lobby then has a visit without one, or prizes and news would never get a word in.</summary>
    private bool _wasTurnedAway;

    /// <summary>A tutorial waits at home that leads to a feature.</summary>
    public bool HasLesson => Array.Exists(_featureContexts, context => HasUpcomingScript(context));

    /// <summary>
    /// Begins the tutorial of the feature that opened first, unless the player has heard of something new since the last match, or something
    /// else that opened earlier is still to be announced.
    /// </summary>
    /// <param name="contexts">Where tutorials may begin, as the lobby is now.</param>
    public bool BeginLesson(IEnumerable<UxScriptContext> contexts)
    {
        if (FtueUnlockingFeaturesManager.HasHeardNews)
        {
            return false;
        }

        if (ServiceLocator.Zomper.HasPlayerTurnMatch(out _) && ET.Get(KnownETs.FtueLobbyNewGame) is { } wayToMatch && !IsUXScriptComplete(wayToMatch))
        {
            // A person waits for the player: that match teaches the same.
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

    /// <summary>The driver has given up a script that the player has left.</summary>
    /// <param name="missed">The part of the screen that it points at and that was not there, as without the services; empty for none.</param>
    /// <param name="isTurnedAway">The player wanted something else.</param>
    internal void OnScriptPutOff(EntityTemplate et, string missed, bool isTurnedAway)
    {
        _wasTurnedAway = isTurnedAway;
        _putOff[et] = missed;
        OnBeforeUXScriptEnded?.Invoke(et);
        Forget(et);
    }

    /// <summary>What the script has missed is still not there: it would only keep others from speaking.</summary>
    private bool IsInVain(EntityTemplate et) =>
        _putOff.GetValueOrDefault(et) is { Length: > 0 } missed && ServiceLocator.UI.GetHighlightableElements(missed, errorOnMissing: false).Count == 0;
}
