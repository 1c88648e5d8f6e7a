/*
 * Lists the matches known to the match service and starts new ones. Both buttons lead to Begin,
 * which refreshes the list afterwards, while ending a match is left to the rows.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>Lists all known matches against other players, and lets developers start and end matches.</summary>
public sealed class MatchDebugDialog : BaseDialog
{
    private static readonly Logger _log = Logger.For<MatchDebugDialog>();

    public RecyclingList List = null!;
    public MatchDebugMatchItem MatchItemTemplate = null!;

    public static void Display() => new MatchDebugDialogParams().Show<MatchDebugDialogParams>();

    protected override void Show() => RefreshList();

    private void RefreshList()
    {
        _log.Info("Updating List");
        // Copies the matches into a new list, so the rows don't depend on the service's collection
        // while it changes.
        List.Show([.. ServiceLocator.Matches.AllMatches.Values], MatchItemTemplate, static (row, match) => row.Init(match));
    }

    private Task NewMatch() => Begin(forceBotMatch: false);

    private Task NewBotMatch() => Begin(forceBotMatch: true);

    private async Task Begin(bool forceBotMatch)
    {
        _log.Info("Creating new match");
        await WhileOpen(ServiceLocator.Matches.BeginNewMatch("Default", 0, "", forceBotMatch, botTakeFirstMove: false));
        RefreshList();
    }
}
