namespace Studio.Game;

/// <summary>
/// Decides which tutorial script runs. Screens report the player's context, and the first script that can start there is run, one at a time. Only
/// completed scripts are saved; a postponed one starts from the beginning.
/// </summary>
public sealed partial class UXScriptManager
{
    private static readonly Logger _log = Logger.For<UXScriptManager>();

    private Dictionary<UxScriptContext, List<EntityTemplate>> _scriptsByContext = [];
    private EntityTemplateManager? _content;

    /// <summary>The running script's template, or null.</summary>
    public EntityTemplate? ActiveScript { get; private set; }

    public UXScriptDriver? ActiveDriver { get; private set; }

    public bool IsScriptActive => ActiveScript is not null;

    /// <summary>Raised before a script's first step, so that screens can stop moving the elements it will point at.</summary>
    public event Action<EntityTemplate>? OnBeforeUXScriptBegin;

    public event Action<EntityTemplate>? OnBeforeUXScriptEnded;

    /// <summary>Raised when an action starts to wait for its event.</summary>
    public event Action<UXScriptAction>? OnUxScriptActionStarted;

    /// <summary>
    /// Collects the available scripts. Call it when the player and the content are loaded. Later changes of the content are detected automatically.
    /// </summary>
    public void Init()
    {
        ActiveScript = null;
        ActiveDriver = null;
        _scriptsByContext = [];
        _content = ServiceLocator.GlobalEntityTemplateManager;
        int count = 0;
        // Sorted by unlocking, so that players who haven't visited a place for a long time see the oldest tutorial first.
        foreach (var et in GameState.Player.GetEntityTemplatesByTag(EntityTag.Uxscript, includeAbstract: true).OrderBy(et => Feature.GetOpeningMatch(et.Components.Uxscript?.Requirements)))
        {
            if (et.Components.Uxscript is { } script && GameState.Player.Tuning.ActiveUxScriptSeries.Contains(script.SeriesId))
            {
                count++;
                foreach (var entry in script.Contexts)
                {
                    _scriptsByContext.TryAdd(entry.Context, []);
                    _scriptsByContext[entry.Context].Add(et);
                }
            }
        }

        _log.Info($"Initialized ux script manager - {count} scripts loaded");
    }

    /// <summary>Starts the first script that can start in this context. Returns false if there is none.</summary>
    public bool LookForAndStartScripts(UxScriptContext context, int contextParamInt = -1, string contextParamStr = "", int contextParamInt2 = -1)
    {
        if (FindScript(context, contextParamInt, contextParamStr, contextParamInt2) is not { } et)
        {
            return false;
        }

        BeginUXScript(et);
        return true;
    }

    /// <summary>Returns the script that <see cref="LookForAndStartScripts"/> would start, or null.</summary>
    public UxScriptComponent? Peek(UxScriptContext context, int contextParamInt = -1, string contextParamStr = "", int contextParamInt2 = -1) =>
        FindScript(context, contextParamInt, contextParamStr, contextParamInt2)?.Components.Uxscript;

    public bool HasUpcomingScript(UxScriptContext context, int contextParamInt = -1, string contextParamStr = "", int contextParamInt2 = -1) =>
        Peek(context, contextParamInt, contextParamStr, contextParamInt2) is not null;

    public bool CanStartUxScript(EntityTemplate et, int contextParamInt, string contextParamStr, int contextParamInt2)
    {
        var script = et.Components.Uxscript;
        return !IsUXScriptComplete(et)
            && (script.Contexts.Count == 0 || script.Contexts.Any(Matches))
            && ServiceLocator.Requirements.CheckVisibleAndUnlocked(script)
            && (script.ViewRequirements is null
                || ServiceLocator.ViewRequirements.CheckVisibleAndUnlocked(script.ViewRequirements, GameState.Player, ServiceLocator.Time.GameTime));

        bool Matches(UxScriptComponentContext entry) =>
            (entry.ContextModifierInt <= 0 || entry.ContextModifierInt == contextParamInt)
            && (entry.ContextModifier.Length == 0 || entry.ContextModifier == contextParamStr)
            && (entry.ContextModifierInt2 <= 0 || entry.ContextModifierInt2 == contextParamInt2);
    }

    /// <summary>Starts a script without checking its requirements. If it has no steps to run, it is already completed when this returns.</summary>
    public void BeginUXScript(EntityTemplate et)
    {
        Stats.Count(StatsAction.ftue_start, (StatsProp.entity_template_name, ServiceLocator.GlobalEntityTemplateManager.GetEntityTemplateName(et)));
        ActiveScript = et;
        OnBeforeUXScriptBegin?.Invoke(et);
        var driver = UXScriptDriver.Create(et);
        ActiveDriver = ActiveScript == et ? driver : null;
    }

    public bool IsUXScriptComplete(EntityTemplate et) => GameState.Player.IsUXScriptComplete(et);

    /// <summary>Completes the running script, as if the player had finished all its steps.</summary>
    public void ForceCompleteCurrentScript() => ActiveDriver?.ForceComplete();

    /// <summary>Postpones the running script, because something else needs the player's attention.</summary>
    public void PutOffCurrentScript() => ActiveDriver?.PutOff();

    /// <summary>Called when the driver has completed a script.</summary>
    public void OnScriptCompleted(EntityTemplate et)
    {
        OnBeforeUXScriptEnded?.Invoke(et);
        Stats.Count(StatsAction.ftue_complete, (StatsProp.entity_template_name, ServiceLocator.GlobalEntityTemplateManager.GetEntityTemplateName(et)));
        ServiceLocator.Ads.TrackTutorialComplete();

        // A tutorial in the lobby counts as news for the next matches too. The tutorials for starting a match and at the table only count for the
        // current visit.
        bool isNews = LobbyScreenView.Current is not null && et.EntityTemplateId != KnownETs.FtueLobbyNewGame;
        ServiceLocator.FtueUnlockingFeaturesManager.MarkNewsHeard(isNews ? FtueUnlockingFeaturesManager.MatchesForNews : 1);
        Forget(et);
    }

    /// <summary>Called when a script's driver is removed, so that the next script can start.</summary>
    internal void Forget(EntityTemplate et)
    {
        if (ActiveScript == et)
        {
            ActiveScript = null;
            ActiveDriver = null;
        }
    }

    internal void TellActionStarted(UXScriptAction action) => OnUxScriptActionStarted?.Invoke(action);

    /// <summary>Returns the action's implementation, or null if it only waits.</summary>
    public static IUXScriptAction? ExtractAction(UXScriptAction action) => (IUXScriptAction?)action.ActionRecord;

    /// <summary>Returns the event that ends an action, or null if the action ends immediately.</summary>
    public static IAdvancementCriteria? ExtractAdvancementCriteria(UXScriptAction action) => action.ViewEvent;

    private EntityTemplate? FindScript(UxScriptContext context, int contextParamInt, string contextParamStr, int contextParamInt2)
    {
        if (GameConstants.IsSimulatorBuild || IsScriptActive)
        {
            return null;
        }

        if (_content != ServiceLocator.GlobalEntityTemplateManager)
        {
            Init();
        }

        return _scriptsByContext.GetValueOrDefault(context)?.OrderBy(_putOff.ContainsKey)
            .FirstOrDefault(et => CanStartUxScript(et, contextParamInt, contextParamStr, contextParamInt2) && !IsInVain(et));
    }
}
