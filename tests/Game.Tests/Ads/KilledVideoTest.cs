namespace Studio.Game.Tests;

/// <summary>The game is killed during a rewarded video, as by an empty battery.</summary>
public sealed class KilledVideoTest
{
    /// <summary>Numbers of frames between the tap on the reward button and the kill.</summary>
    private static readonly int[] _moments = [0, 1, 2, 5, 20, 60];

    [Fact]
    public void Killing_the_game_during_a_video_pays_the_reward_at_most_once_and_allows_another_video()
    {
        using var game = new StartedGame();
        game.StartAtHome(matches: 40);
        int gems = game.Do(() => GameState.Player.GetGems(GameTime.Now));
        var steps = game.Do(() => ET.Get(KnownETs.FeatureW2ELadder)!.Components.AdLadder.Tiers.Select(tier => tier.Grants[0].GrantAmount).ToList());

        Begin();
        game.Tap("FreeButton");
        game.WaitUntil(() => Taken == 1);
        game.KillAndRestart();
        AssertPaid();

        // First kill the game when the video has just appeared, then around its end.
        Begin();
        game.Tap("VideoButton");
        game.WaitUntil(() => game.Top is VideoAdvertDialog);
        game.KillAndRestart();
        AssertPaid();
        Assert.Equal(1, game.Do(() => Taken));
        foreach (int frames in _moments)
        {
            if (game.Do(() => Taken) == steps.Count)
            {
                break;
            }

            Begin();
            game.Tap("VideoButton");
            game.Tap("RewardButton");
            for (int frame = 0; frame < frames; frame++)
            {
                game.Game.Advance(0.01);
            }

            game.KillAndRestart();
            AssertPaid();
        }

        Assert.InRange(game.Do(() => Taken), 2, steps.Count);
        Assert.Empty(game.Errors);

        void Begin()
        {
            game.Do(() => AdLadderDialog.Display(KnownETs.FeatureW2ELadder));
            game.Run(1);
        }

        void AssertPaid() => Assert.Equal(gems + steps.Take(game.Do(() => Taken)).Sum(), game.Do(() => GameState.Player.GetGems(GameTime.Now)));
    }

    /// <summary>Number of steps of the ladder that are recorded as paid.</summary>
    private static int Taken => GameState.Player.GetAdLadderState(KnownETs.FeatureW2ELadder)?.CurrentTier ?? 0;
}
