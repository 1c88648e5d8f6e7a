/*
 * Plays two matches against hard bots in one running game and expects the help dialog only before
 * the first. Each pass forces a hard bot, waits for either the dialog or the roll button, and
 * returns home for the next pass.
 */
namespace Studio.Game.Tests;

public sealed class HardBotRoadTest
{
    [Fact]
    public void Help_against_a_hard_bot_is_offered_before_the_match_and_only_once_a_day()
    {
        using var game = new StartedGame();
        game.StartAtHome(matches: 60);
        game.Do(() => GameState.Player.Flags[MatchTutorials.ReRollFlag] = -1);
        game.Run(300);
        foreach (bool isOffered in new[] { true, false })
        {
            game.Do(() =>
            {
                // Hard bots come at most nine matches apart, so 20 makes the next one due.
                GameState.Player.GamesSinceHardBotMatch = 20;
                InterstitialPlanner.IsSilent = false;
            });
            game.Tap("NewGameButton");
            game.WaitForTable();
            Assert.True(FeatureHardBotManager.IsHard(game.Table.Visit!.Match.DeserializedGameState!.BotDifficultyEtid));
            // Either outcome ends the wait, so an unexpected dialog or a missing one fails at the
            // assertion below and not as a timeout.
            game.WaitUntil(() => game.Top is not null || game.Table.RollFirstButton.ActiveInHierarchy, 20, "The match doesn't begin");
            Assert.Equal(isOffered, game.Top is HardBotOfferDialog);
            if (isOffered)
            {
                game.Run(1);
                game.PressBack();
            }

            game.WaitUntil(() => game.Table.RollFirstButton.ActiveInHierarchy, 20, "Nobody can roll");
            game.Do(() => InterstitialPlanner.IsSilent = true);
            game.Leave();
            game.GoHome();
            game.Run(300);
        }

        Assert.Empty(game.Errors);
    }
}
