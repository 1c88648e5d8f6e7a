namespace Studio.Game;

/// <summary>
/// Decides which tutorial script runs. Screens report where the player is, and the first script that may start there does, one at a
/// time. Nothing is kept of a script but that it was completed: one that was put off begins anew.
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

    /// <summary>Comes before a script's first step, so that screens can hold still what it will point at.</summary>
    public event Action<EntityTemplate>? OnBeforeUXScriptBegin;

    public event Action<EntityTemplate>? OnBeforeUXScriptEnded;

    /// <summary>An action waits for what ends it.</summary>
    public event Action<UXScriptAction>? OnUxScriptActionStarted;

    /// <summary>Finds the scripts that may run, once the player and the content are there. New content is noticed by itself.</summary>
    public void Init()
    {
        ActiveScript = null;
        ActiveDriver = null;
        _scriptsByContext = [];
        _content = ServiceLocator.GlobalEntityTemplateManager;
        int count = 0;
        // Who has long not been where they begin hears first of what opened first.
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

    /// <summary>Starts the first script that may start where the player is now, and tells whether there was one.</summary>
    public bool LookForAndStartScripts(UxScriptContext context, int contextParamInt = -1, string contextParamStr = "", int contextParamInt2 = -1)
    {
        if (FindScript(context, contextParamInt, contextParamStr, contextParamInt2) is not { } et)
        {
            return false;
        }

        BeginUXScript(et);
        return true;
    }

    /// <summary>The script that <see cref="LookForAndStartScripts"/> would start.</summary>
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

    /// <summary>Starts a script without a question. One without a step to take is over when this returns.</summary>
    public void BeginUXScript(EntityTemplate et)
    {
        Stats.Count(StatsAction.ftue_start, (StatsProp.entity_template_name, ServiceLocator.GlobalEntityTemplateManager.GetEntityTemplateName(et)));
        ActiveScript = et;
        OnBeforeUXScriptBegin?.Invoke(et);
        var driver = UXScriptDriver.Create(et);
        ActiveDriver = ActiveScript == et ? driver : null;
    }

    public bool IsUXScriptComplete(EntityTemplate et) => GameState.Player.IsUXScriptComplete(et);

    /// <summary>Ends the running script as if the player had done all it asks.</summary>
    public void ForceCompleteCurrentScript() => ActiveDriver?.ForceComplete();

    /// <summary>Ends the running script unfinished: something else leads the player now.</summary>
    public void PutOffCurrentScript() => ActiveDriver?.PutOff();

    /// <summary>The driver has ended a script.</summary>
    public void OnScriptCompleted(EntityTemplate et)
    {
        OnBeforeUXScriptEnded?.Invoke(et);
        Stats.Count(StatsAction.ftue_complete, (StatsProp.entity_template_name, ServiceLocator.GlobalEntityTemplateManager.GetEntityTemplateName(et)));
        ServiceLocator.Ads.TrackTutorialComplete();

        // What a tutorial has shown is the news of the next matches, too. The way to a match, and what the table teaches, keeps only this visit free.
        bool isNews = LobbyScreenView.Current is not null && et.EntityTemplateId != KnownETs.FtueLobbyNewGame;
        ServiceLocator.FtueUnlockingFeaturesManager.MarkNewsHeard(isNews ? FtueUnlockingFeaturesManager.MatchesForNews : 1);
        Forget(et);
    }

    /// <summary>A script's objects are gone, with it or before it was done: the next one may start.</summary>
    internal void Forget(EntityTemplate et)
    {
        if (ActiveScript == et)
        {
            ActiveScript = null;
            ActiveDriver = null;
        }
    }

    internal void TellActionStarted(UXScriptAction action) => OnUxScriptActionStarted?.Invoke(action);

    /// <summary>What an action does; null for one that only waits.</summary>
    public static IUXScriptAction? ExtractAction(UXScriptAction action) => (IUXScriptAction?)action.ActionRecord;

    /// <summary>What ends an action; null for one that ends as soon as it has begun.</summary>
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
