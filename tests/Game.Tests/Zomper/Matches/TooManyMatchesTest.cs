/*
 * Begins matches against other people until the service returns null, which must happen after 25
 * to 30 of them. One more attempt, made through the normal way to play, then has to explain the
 * limit in a dialog.
 */
namespace Studio.Game.Tests;

public sealed class TooManyMatchesTest
{
    [Fact]
    public void Who_waits_for_thirty_others_hears_why_no_more_matches_begin()
    {
        using var game = new StartedGame();
        game.StartAtHome(matches: 12);
        int begun = 0;
        game.Do(async () =>
        {
            while (await ServiceLocator.Matches.BeginNewMatch("Default", 0, "en-US", forceBotMatch: false, botTakeFirstMove: false) is not null)
            {
                begun++;
            }

            await ServiceLocator.Zomper.BeginPlayWithAnybody("test");
        }).WrapErrors();
        game.WaitUntil(() => game.Top is AlertDialog);
        Assert.InRange(begun, 25, 30);
        Assert.StartsWith("You have too many matches", game.Text("BodyText"));
    }
}
