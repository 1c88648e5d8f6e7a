/*
 * Checks how matches begin and end through silent invitations, bots, stakes, extensions and
 * deleted accounts. Players send requests to one shared backend with Ask, and the tests read the
 * state in the answers or fetch it again. The order of registering, sending and using invitations
 * matters, because a player who is still waiting could receive one meant for another step. Where a
 * change arrives without a request of the player, a TestSocket opened beforehand listens for it.
 */
using Studio.Game;

namespace Studio.Backend.Tests;

public sealed class InvitationTest(TestBackend backend) : IClassFixture<TestBackend>
{
    [Fact]
    public async Task A_silent_invitation_reaches_one_waiting_player_and_can_be_used_once()
    {
        using var ana = await TestPlayer.Enter(backend.Address);
        using var ben = await TestPlayer.Enter(backend.Address);
        using var cleo = await TestPlayer.Enter(backend.Address);
        // Ben can be invited at once but Cleo not for an hour, so a batch of 5 reaches Ben alone.
        await ben.Ask("Match/RegisterForInvitations", ("DelaySeconds", 0));
        await cleo.Ask("Match/RegisterForInvitations", ("DelaySeconds", 3600));
        var sent = await ana.Ask("Match/SendInvitations", ("BatchSize", 5), ("PushNotifTitle", "Ana invites you"));
        Assert.Equal(ben.Id, Assert.Single(sent.RawResponse.SafeGetList("SentInvitations")!.Cast<Dictionary<string, object?>>())["ToPlayer"]);
        // The first invitation ended Ben's registration, so a second batch finds nobody.
        Assert.Empty((await ana.Ask("Match/SendInvitations", ("BatchSize", 5))).RawResponse.SafeGetList("SentInvitations")!);

        var invitation = Assert.Single(await Invitations(ben));
        // Cleo gives the right id and the right opponent, but the invitation was sent to Ben.
        var stolen = await cleo.Ask("Match/CreateCustomMatch", ("OpponentPlayerId", ana.Id), ("InvitationId", invitation["UniqueId"]));
        Assert.False(stolen.Successful);
        await ana.Ask("Match/UpdateBlockList", ("TargetPlayer", ben.Id), ("IsAdd", true));
        // Ana blocked Ben after inviting him. His attempt is refused with 16017 and still uses up
        // the invitation, which is gone from his list.
        var refused = await ben.Ask("Match/CreateCustomMatch", ("OpponentPlayerId", invitation["FromPlayer"]), ("InvitationId", invitation["UniqueId"]));
        Assert.Equal(16017, refused.ErrorCode);
        Assert.Empty(refused.RawResponse.SafeGetDict("MyState")!.SafeGetList("PendingInvitations")!);

        await ana.Ask("Match/UpdateBlockList", ("TargetPlayer", ben.Id), ("IsAdd", false));
        // Ben must register again, because the earlier invitation took him off the waiting list.
        await ben.Ask("Match/RegisterForInvitations");
        await ana.Ask("Match/SendInvitations", ("BatchSize", 5));
        invitation = Assert.Single(await Invitations(ben));
        var match = await ben.Challenge(ana.Id, ("InvitationId", invitation["UniqueId"]), ("Source", "invitation"));
        Assert.Equal((true, invitation["UniqueId"]), (match["WasSilentInvite"], match["InvitationId"]));
        Assert.Empty(await Invitations(ben));

        // An invitation is only valid for a match with the player who sent it.
        await ben.Ask("Match/RegisterForInvitations");
        await ana.Ask("Match/SendInvitations", ("BatchSize", 5));
        invitation = Assert.Single(await Invitations(ben));
        Assert.False((await ben.Ask("Match/CreateCustomMatch", ("OpponentPlayerId", cleo.Id), ("InvitationId", invitation["UniqueId"]))).Successful);

        // Fetches the list again on each call, so it shows what the services hold now and not what
        // an earlier answer said.
        static async Task<IEnumerable<Dictionary<string, object?>>> Invitations(TestPlayer player) =>
            (await player.Ask("Match/RefreshMatches")).RawResponse.SafeGetDict("MatchState")!.SafeGetDict("MatchParticipant")!
                .SafeGetList("PendingInvitations")!.Cast<Dictionary<string, object?>>();
    }

    [Fact]
    public async Task A_scheduled_bot_challenges_the_player_once()
    {
        using var ana = await TestPlayer.Enter(backend.Address);
        // A delay of -10 seconds puts the start in the past, so the test can activate the match
        // without waiting.
        var state = (await ana.Ask("Match/ScheduleBotMatch", ("SecondDelay", -10), ("RequiredBotId", 1003))).RawResponse.SafeGetDict("MyState")!;
        var scheduled = (Dictionary<string, object?>)Assert.Single(state.SafeGetList("ScheduledBotMatches")!)!;
        // Whole numbers in answers arrive as long, so they are compared with long constants.
        Assert.Equal(1003L, scheduled["Opponent"]);
        var reply = await ana.Ask("Match/ActivateBotMatch", ("PendingBotMatchId", scheduled["UniqueId"]), ("QueueName", "MainQueue"), ("BotGreeting", "Hi!"));
        var match = reply.RawResponse.SafeGetDict("NewMatch")!;
        // The bot's opening turn is already counted, so the count is 1 and Ana is to move.
        Assert.Equal((true, 1L, ana.Id), (match["IsBotMatch"], match["TurnCount"], match["ActivePlayer"]));
        Assert.Equal("Hi!", ((Dictionary<string, object?>)Assert.Single(match.SafeGetList("ChatMessages")!)!)["Body"]);
        Assert.Empty(reply.RawResponse.SafeGetDict("MyState")!.SafeGetList("ScheduledBotMatches")!);
        // The first activation removed the scheduled match, so a repeated request can't create a
        // second one.
        Assert.False((await ana.Ask("Match/ActivateBotMatch", ("PendingBotMatchId", scheduled["UniqueId"]))).Successful);

        // The bot has already played when the match is opened.
        var record = TestPlayer.AddTurn(new MatchGameState { MatchId = match.SafeGetString("UniqueId"), Players = { new MatchGamePlayer { PlayerId = ana.Id } } }, 300, 1003);
        // The game itself reports the bot's turn of 300 points. StartMatch doesn't raise the turn
        // count for it, which is why Ana's turn below brings it from 1 to 2.
        Assert.True((await ana.Send(match, record, "Match/StartMatch")).Successful);
        match = (await ana.Play(Assert.Single(await ana.Refresh()).Value, 50)).RawResponse.SafeGetDict("NewMatch")!;
        Assert.Equal(2L, match["TurnCount"]);
    }

    [Fact]
    public async Task Stakes_are_deposited_once_and_match_extensions_are_capped()
    {
        using var ana = await TestPlayer.Enter(backend.Address);
        using var ben = await TestPlayer.Enter(backend.Address);
        var match = await ana.Challenge(ben.Id, ("Stakes", 100));
        var id = ("MatchId", match["UniqueId"]);
        // The deposit must match the agreed stakes of 100, so 1 is refused.
        Assert.False((await ana.Ask("Match/DepositStakes", id, ("StakeDepositAmount", 1))).Successful);
        Assert.True((await ana.Ask("Match/DepositStakes", id, ("StakeDepositAmount", 100))).Successful);
        // A repeated deposit is accepted but not added: the match still shows a single entry of
        // 100 below.
        Assert.True((await ana.Ask("Match/DepositStakes", id, ("StakeDepositAmount", 100))).Successful);
        await ben.Ask("Match/ExtendMatch", id, ("ExtendBy", 600));
        // int.MaxValue would overflow an int if it were added to the expiry. The cap holds the
        // total at 2 * 259,200 = 518,400 seconds.
        await ben.Ask("Match/ExtendMatch", id, ("ExtendBy", int.MaxValue));
        match = Assert.Single(await ben.Refresh()).Value;
        Assert.Equal(100L, Assert.Single(match.SafeGetDict("DepositedStakes")!).Value);
        Assert.Equal(2 * 259200L, match.SafeGetDict("FormatRules")!["ExpirySeconds"]);

        // If a player deletes the account, the match ends immediately. The opponent can no longer pay the stake.
        using var line = await TestSocket.Open(ben);
        // The socket is already open here; otherwise the message about the match could be missed.
        await ana.Game.Do(ana.Game.Accounts.DeleteUserAccount);
        // A message about the match may stem from an earlier change. The state is therefore
        // fetched after each one until the match is complete.
        do
        {
            await line.HearOfMatch(match.SafeGetString("UniqueId"));
            match = Assert.Single(await ben.Refresh()).Value;
        }
        while (match["Status"] is not "Complete");
        // Deleting the account counts as conceding, and the match keeps the id of the deleted
        // player.
        Assert.Equal(ana.Id, match["ConcededBy"]);
        Assert.False((await ben.Ask("Match/DepositStakes", id, ("StakeDepositAmount", 100))).Successful);
    }

    [Fact]
    public async Task A_deleted_account_is_called_a_former_player_in_notifications()
    {
        using var ana = await TestPlayer.Enter(backend.Address);
        using var ben = await TestPlayer.Enter(backend.Address);
        await ana.Challenge(ben.Id);
        // Opened before the deletion, so that the notification it causes isn't missed.
        using var line = await TestSocket.Open(ana);
        await ben.Game.Do(ben.Game.Accounts.DeleteUserAccount);
        // Waits for this exact text, in which Former player stands in place of Ben's name although
        // he had an account when he was challenged.
        await line.Hear("Notification", notice => notice.SafeGetString("Body") == "Former player didn't accept your challenge.");
    }
}
