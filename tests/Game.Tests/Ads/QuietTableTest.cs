namespace Studio.Game.Tests;

public sealed class QuietTableTest
{
    /// <summary>All of them are due when the player taps "New match".</summary>
    [Fact]
    public void Offers_and_prompts_wait_until_the_player_returns_to_the_home_screen()
    {
        using var game = new StartedGame();
        game.StartAtHome(matches: 16);

        // They would otherwise wait for announcements, too.
        game.MakeNewsOnly("");
        game.Do(() =>
        {
            GameState.Player.Flags[MatchTutorials.ReRollFlag] = -1;
            GameState.Player.AdFreeDate = Google.Protobuf.WellKnownTypes.Timestamp.FromDateTime(GameTime.Now.AddDays(1));
            GameState.Player.Counters["iap_offer_matches"] = 5;
        });
        game.Run(300);
        game.HasPrompts = true;
        game.Tap("NewGameButton");
        game.WaitForTable();
        var player = new TablePlayer(game);
        string match = game.Table.Visit!.MatchId;
        for (var banked = new List<int>(); banked.Count < 2;)
        {
            player.Act(match, banked);
            Assert.True(game.Top is null or ChestOverlayDialog or CollectionLevelDialog, $"{game.Top} comes up at the table");
        }

        // On the home screen, announcements of unlocked features come first, one after each match.
        game.HasPrompts = false;
        game.Leave();
        for (int visits = 0; visits < 12 && game.Top is not RateAppSoftPromptDialog; visits++)
        {
            game.HasPrompts = false;
            game.WinMatch();
            game.HasPrompts = true;
            game.GoHome(typeof(RateAppSoftPromptDialog));
        }

        Assert.IsType<RateAppSoftPromptDialog>(game.Top);

        // Pretend that many unlocked features haven't been announced yet. They must wait for the next match; only prizes are shown now.
        game.Do(() => GameState.Player.Flags["last_news_after_match"] = -1);
        game.PressBack();
        game.Run(2);
        game.TakeRewards(() => game.Top is null);
        game.Run(2);
        Assert.Equal(-1, game.Do(() => GameState.Player.Flags["last_news_after_match"]));
        Assert.Empty(game.Errors);
    }
}
