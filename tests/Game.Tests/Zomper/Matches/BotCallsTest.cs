/*
 * Creates two bot matches that can expire and checks that they share a single reminder, marked as
 * a last call and not as a challenge.
 */
namespace Studio.Game.Tests;

public sealed class BotCallsTest : IDisposable
{
    private readonly StartedGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Only_one_notification_is_scheduled_when_several_bot_matches_are_about_to_expire()
    {
        _game.StartAtHome(matches: 20);
        for (int i = 0; i < 2; i++)
        {
            var match = _game.Do(() => ServiceLocator.Zomper.CreateMatch(forceBotMatch: true, ServiceLocator.Social.Bots.BotPlayerIds[i]));
            // The match is created asynchronously, so the game has to keep running until the task
            // is done.
            _game.WaitUntil(() => match.IsCompletedSuccessfully);
        }

        // Without at least two such matches, the single notification below would prove nothing.
        Assert.True(GameState.Player.LocalMatches.Values.Count(match => match.CanBeExpired()) > 1);
        string title = Loc.alize("bot_match_expiring_60mins_title");
        _game.WaitUntil(
            () =>
            {
                // Scheduling is repeated on every poll, so a repeated run mustn't add a second
                // copy either.
                ServiceLocator.LocalNotifs.DoFullSchedule();
                return ServiceLocator.LocalNotifs.PendingNotifications.Any(call => call.Title == title);
            },
            what: "Nobody calls");
        var last = Assert.Single(ServiceLocator.LocalNotifs.PendingNotifications, call => call.Title == title);
        Assert.Equal((true, false), (last.IsLastCall, last.IsChallenge));
    }
}
