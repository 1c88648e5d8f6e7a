/*
 * Tests the records of the authored content against what the game offers to tutorials: contexts,
 * highlights, lobby tabs and cards. FindMistake holds the rules and picks them by the record's
 * type; BeginsAnywhere and FirstOf help it to look into a script's first action. Check turns its
 * messages into problems at the record's path. The names in the layouts come from one
 * TutorialMarks, created when a rule first needs it.
 */
using Google.Protobuf.Reflection;

namespace Studio.Game;

/// <summary>Checks that tutorials start in a context used by the game, and only refer to things that exist.</summary>
public sealed class TutorialSteps : ContentRule
{
    /// <summary>The contexts in which screens and dialogs start tutorials. These contexts provide no further data.</summary>
    private static readonly string[] _contexts =
    [
        nameof(UxScriptContext.LobbyScreenContext), nameof(UxScriptContext.LobbyScreenContextAchievements), nameof(UxScriptContext.LobbyScreenContextEvents),
        nameof(UxScriptContext.CollectionLevelDialogContext), nameof(UxScriptContext.AlbumEventContext), nameof(UxScriptContext.DailyChallengeFtue),
        nameof(UxScriptContext.DailyChallengeRewardContext), nameof(UxScriptContext.RewardedAppIntroContext), nameof(UxScriptContext.RewardedAppCashoutContext),
    ];

    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts)
    {
        // Highlights and tabs are the only rules that need this, so content without such records
        // never causes the layouts to be read.
        var marks = new Lazy<TutorialMarks>(() => new TutorialMarks(GameApp.Current.Assets));
        return
            from item in content.Objects
            from record in item.Objects
            let mistake = FindMistake(record.Type, record.Data, marks)
            where mistake != null
            select content.Problem(item.Template.EntityTemplateId, nameof(TutorialSteps), mistake, record.Path);
    }

    /// <summary>
    /// The conditions are tried from top to bottom and the first that holds gives the message, so a
    /// record has at most one mistake at a time. A lobby script that sets suspend_persistence and
    /// also lacks show_home_tab shows the second mistake only once the first is gone. Each
    /// condition tests the type first, so that fields are read only from records of that type.
    /// </summary>
    private static string? FindMistake(MessageDescriptor type, Dictionary<string, object?> data, Lazy<TutorialMarks> marks) =>
        type == UxScriptComponent.Descriptor && data.SafeGetBool("suspend_persistence") ? "suspend_persistence isn't allowed: if the game was killed, players would lose everything they did during the tutorial"
        : type == UxScriptComponent.Descriptor && BeginsAnywhere(data) ? "A lobby tutorial must start with show_home_tab, because any tab may be open"
        : type == UxScriptComponentContext.Descriptor && data.Keys.Any(key => key.StartsWith("context_modifier", StringComparison.Ordinal)) ? "The game never starts tutorials in a context with a modifier"
        : type == UxScriptComponentContext.Descriptor && !_contexts.Contains(data.SafeGetString("context")) ? $"The game never starts tutorials in the context {data.SafeGetString("context")}"
        : type == UXHighlightElement.Descriptor && !marks.Value.HasHighlight(data.SafeGetString("name")) ? $"No layout has the highlightKey {data.SafeGetString("name")}"
        : type == UXScriptActionShowHomeTab.Descriptor && !marks.Value.HasTab(data.SafeGetString("tabName")) ? $"The lobby has no tab {data.SafeGetString("tabName")}"
        : type == UXScriptActionLockCarousel.Descriptor && !TutorialMarks.HasCard(data.SafeGetString("carousel_item_type")) ? $"The home screen has no card {data.SafeGetString("carousel_item_type")}"
        : null;

    /// <summary>
    /// The prefix also covers longer names such as LobbyScreenContextEvents. Only the first action
    /// of the first state counts: a show_home_tab in second place is still a mistake. A script
    /// without contexts, states or actions isn't reported, because the missing part gives null and
    /// the condition becomes false.
    /// </summary>
    private static bool BeginsAnywhere(Dictionary<string, object?> script) =>
        script.SafeGetList("contexts")?.OfType<Dictionary<string, object?>>().Any(entry => entry.SafeGetString("context").StartsWith("LobbyScreenContext", StringComparison.Ordinal)) == true
        && FirstOf(FirstOf(script, "states"), "actions") is { } action
        && !action.ContainsKey("show_home_tab");

    /// <summary>
    /// Gives null if the data or the list is missing, the list is empty, or its first entry isn't
    /// an object. It accepts null so that calls can be nested.
    /// </summary>
    private static Dictionary<string, object?>? FirstOf(Dictionary<string, object?>? data, string list) => data?.SafeGetList(list)?.FirstOrDefault() as Dictionary<string, object?>;
}
