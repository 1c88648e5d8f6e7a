/*
 * Sets up scenes of the weekly events, where the type Solo is the personal goal and Global is the
 * weekend competition. Each scene first runs Enter, which prepares the player and enters the
 * sample services, since the event can be looked up only after that. Open then shows the details
 * dialog, ShowChest the chest and ShowDoor the feature bar, while the match scenes hand over to
 * MatchEndScenes. Dialogs are started without being awaited, so fixed waits give them time to
 * appear.
 */
using Studio.Game;

namespace Studio.Gallery;

/// <summary>The weekly events: a personal goal, and a weekend competition.</summary>
public static class WeekEventScenes
{
    public static Task Goal() => Open(new() { Type = "Solo" });

    /// <summary>
    /// One step is recorded as already claimed, so the 17 wins are not met with a reward that is
    /// still due for it.
    /// </summary>
    public static Task GoalReached() => Open(new() { Type = "Solo", Wins = 17 }, stepsPaid: 1);

    public static Task Weekend() => Open(new() { Type = "Global" });

    public static Task WeekendFarDown() => Open(new() { Type = "Global", Place = 44 });

    public static Task WeekendNotJoined() => Open(new() { Type = "Global", Place = -1 });

    /// <summary>
    /// Starts 8,000 seconds from now, so the player cannot have a place yet.
    /// </summary>
    public static Task Coming() => Open(new() { Type = "Global", Place = -1, BeginsIn = 8000 });

    public static Task Loading() => Open(new() { Type = "Global", IsSlow = true });

    public static Task Failed() => Open(new() { Type = "Global", IsCut = true }, seconds: 6);

    /// <summary>
    /// Ten minutes past three days after the start.
    /// </summary>
    public static Task Ended() => Open(new() { Type = "Global", BeginsIn = -(3 * 86_400) - 600 });

    /// <summary>The chest for a reached goal, before the event has ended.</summary>
    public static async Task GoalChest()
    {
        await Enter(new() { Type = "Solo", Wins = 15 }, 0);
        // The chest and the rank are given by hand; they are not worked out from the wins above.
        await ShowChest("gold", rank: 0);
    }

    public static async Task WeekendChest()
    {
        await Enter(new() { Type = "Global", BeginsIn = -(3 * 86_400) - 600 }, 0);
        await ShowChest("silver", rank: 10);
    }

    /// <summary>The event's button in the feature bar.</summary>
    public static Task Door() => ShowDoor(new() { Type = "Solo" });

    public static Task DoorWithPlace() => ShowDoor(new() { Type = "Global" });

    /// <summary>A win brings the player closer to the chest.</summary>
    public static async Task AfterAWin()
    {
        await Enter(new() { Type = "Solo" }, 0);
        await MatchEndScenes.Won();
    }

    /// <summary>The points for a match at the weekend.</summary>
    public static async Task AfterAMatch()
    {
        await Enter(new() { Type = "Global" }, 0);
        // The leaderboard must be loaded before the match end, which is shown straight after it.
        await ServiceLocator.Events.Service!.RefreshLeaderboards(SampleScoreEvent.EventId);
        await MatchEndScenes.Lost();
    }

    /// <summary>
    /// Needs Enter to have run, because the lookup of the event must not return null. The icon and
    /// the name come from that event, but the prize is a fixed 4 gems.
    /// </summary>
    private static async Task ShowChest(string chest, int rank)
    {
        var timed = ServiceLocator.Events.GetEvent(SampleScoreEvent.EventId)!;
        SampleGame.OverLobby(() => EventChestOverlayDialog.Display(
            new() { Chest = chest, Grants = { Grant.OfResource(KnownETs.Gems, 4) }, Rank = rank, EventIcon = EventHudButton.GetIcon(timed), EventName = EventHudButton.GetName(timed) }).WrapErrors());
        await Touch.Wait(1);
    }

    private static async Task ShowDoor(SampleScoreEvent services)
    {
        await Enter(services, 0);
        await ServiceLocator.Events.Service!.RefreshLeaderboards(SampleScoreEvent.EventId);
        // Added before the lobby opens, so that the event's button has its bar from the start.
        SampleGame.AddFeatureBar();
        SampleGame.OpenLobby();
        await Touch.Wait(0.5);
    }

    private static async Task Open(SampleScoreEvent services, int stepsPaid = 0, double seconds = 1.5)
    {
        await Enter(services, stepsPaid);
        SampleGame.OverLobby(() => EventDetailsDialog.Display(ServiceLocator.Events.GetEvent(SampleScoreEvent.EventId)!).WrapErrors());
        await Touch.Wait(seconds);
    }

    private static async Task Enter(SampleScoreEvent services, int stepsPaid)
    {
        var player = GameState.Player;
        (player.PlayerStats ??= new()).GamesPlayed = 12;
        // Set before the services are entered, so that the event never loads with the claims of an
        // earlier state.
        player.ClaimedEventRewardThresholds[SampleScoreEvent.EventId] = stepsPaid;
        await services.Enter();
        await Touch.Wait(0.5);
    }
}
