/*
 * Grants card packs and event points for testing. Pack and FiftyCoins describe grants, Give
 * enqueues them in one command, and Celebrate shows what that command reports as given, not what
 * was asked for. The event tools send scores and wins to their services instead.
 */
namespace Studio.Game;

// Tools for card packs and event points.
public sealed partial class DeveloperSettingsDialog
{
    private const int TestPoints = 50;
    private const int TestWins = 5;

    private static Grant FiftyCoins => new() { GrantType = GrantType.ResourceGrant, GrantSubjectId = KnownETs.Gems, GrantAmount = 50 };

    private static async Task OnTestBrownAlbumPack()
    {
        // Asks for a loot table instead of a named pack, so what to show is known only from Give's
        // result.
        var given = await Give(new Grant { GrantType = GrantType.LootTableGrant, GrantSubjectId = KnownETs.DailyGoalsChest, GrantAmount = 1 });
        await ChestOverlayDialog.Display("wood", given, systemDialog: false);
    }

    private static Task OnTestGreenAlbumPack() => Celebrate(Pack(KnownETs.AlbumPackGreen), Pack(KnownETs.AlbumPackBlue), FiftyCoins);

    private static Task OnTestPurpleAlbumPack() => Celebrate(Pack(KnownETs.AlbumPackPurple), FiftyCoins);

    /// <summary>
    /// Calls Pack once per element, which makes four separate grants instead of one with an amount
    /// of four.
    /// </summary>
    private static Task OnTestRedAlbumPack() => Celebrate([.. Enumerable.Range(0, 4).Select(_ => Pack(KnownETs.AlbumPackRed))]);

    private static async Task Celebrate(params Grant[] grants) => await IAPCelebrationDialog.Display(await Give(grants), isSystemDialog: false);

    /// <summary>
    /// Sends the grants under the AlbumCardPack context, even if they hold coins or power-ups, as
    /// SampleRewards does.
    /// </summary>
    private static async Task<IReadOnlyList<Grant>> Give(params Grant[] grants) =>
        (await RewardGrantsCommand.Create(grants, GrantContextType.AlbumCardPack).Enqueue()).Given;

    private static Grant Pack(int etid) => new() { GrantType = GrantType.AlbumCardPackGrant, GrantSubjectId = etid };

    private static void OnTestAddStars()
    {
        if (ServiceLocator.AlbumEventManager.GetActiveAlbumEvent() is { } album)
        {
            // Raises the amount directly on the state object, without a command. With no active
            // album the tap does nothing.
            ServiceLocator.AlbumEventManager.GetAlbumEventState(album.EventEtid).StarsForExchangeAmount += 250;
        }
    }

    /// <summary>In events that count the best score, submits a higher score than before.</summary>
    private static async Task OnTeamEventScoreClicked()
    {
        var teams = ServiceLocator.TeamEventManager;
        if (TeamEventManager.Running is { Configuration.Scope.IsForBest: true } best)
        {
            // Sends the old score plus 50, so 120 becomes 170.
            await teams.SubmitLeaderboardScore(EventType.TeamEventBest, EventActionType.TeamEventBest, GameEventManager.GetScore(best) + TestPoints);
        }

        // Also runs after a best score was sent. Here just the 50 points are submitted, not a new
        // total.
        await teams.SubmitLeaderboardScore(EventType.TeamEventTotal, EventActionType.TeamEventTotal, TestPoints);
    }

    /// <summary>The services only count one win per request.</summary>
    private static async Task OnAddWeeklyWins()
    {
        await Act("AddWeeklyWins");
        for (int i = 0; i < TestWins; i++)
        {
            await ServiceLocator.Events.LogAction(EventActionType.DailyWins, 1);
        }
    }
}
