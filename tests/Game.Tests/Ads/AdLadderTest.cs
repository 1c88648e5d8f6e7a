/*
 * Taps through the daily ladder of rewards, whose first step is free and whose next steps are paid
 * by videos. Each test starts a whole game at home and opens the ladder dialog directly. The
 * simulated ad network decides whether a video can be had, and the time offset makes the ladder
 * expire.
 */
using Studio.Engine;

namespace Studio.Game.Tests;

/// <summary>The ladder of rewarded videos, from the feature bar to its gems.</summary>
public sealed class AdLadderTest
{
    [Fact]
    public void The_video_button_is_disabled_and_shows_an_alert_when_no_video_is_available()
    {
        using var game = new StartedGame();
        game.StartAtHome(matches: 40);
        // Claims the free step first, so the dialog opens on a step that needs a video.
        game.Do(() => ClaimAdLadderRewardCommand.Create(KnownETs.FeatureW2ELadder).Enqueue().WrapErrors());
        game.Do(() => DesktopAdNetwork.Current.HasBuyers = false);
        game.Do(() => AdLadderDialog.Display(KnownETs.FeatureW2ELadder));
        game.Run(1);
        Assert.True(game.Find("VideoButton")!.GetComponent<Button>()!.LooksOff);
        // The button only looks disabled. It must still react to a tap, to tell the player why
        // there is no video.
        game.Tap("VideoButton");
        game.WaitUntil(() => game.Top is AlertDialog);
        game.PressBack();
        game.Do(() => DesktopAdNetwork.Current.HasBuyers = true);
        game.Run(1);
        Assert.False(game.Find("VideoButton")!.GetComponent<Button>()!.LooksOff);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_first_ladder_reward_is_free_the_next_needs_a_video_and_the_ladder_resets_daily()
    {
        using var game = new StartedGame();
        game.StartAtHome(matches: 40);
        int gems = game.Do(() => GameState.Player.GetGems(GameTime.Now));
        game.Do(() => AdLadderDialog.Display(KnownETs.FeatureW2ELadder));
        Take("FreeButton");
        Assert.Equal(gems + 2, game.Do(() => GameState.Player.GetGems(GameTime.Now)));
        game.Tap("VideoButton");
        Take("RewardButton");
        Assert.Equal(gems + 5, game.Do(() => GameState.Player.GetGems(GameTime.Now)));

        // The ladder expires while the next video is running. The video still pays the promised reward.
        game.Tap("VideoButton");
        game.WaitUntil(() => game.Top is VideoAdvertDialog);
        // The day changes after the video has opened but before its reward is taken, so the third
        // reward of 5 gems (from 5 to 10 in total) belongs to the expired ladder.
        game.Do(() => ServiceLocator.Time.SetTimeOffset(TimeSpan.FromDays(1)));
        game.Run(2);
        Take("RewardButton");
        Assert.Equal(gems + 10, game.Do(() => GameState.Player.GetGems(GameTime.Now)));
        game.Run(1);
        Assert.True(game.CanReach("FreeButton"));

        game.Do(() => ServiceLocator.Time.SetTimeOffset(TimeSpan.FromDays(3)));
        game.Do(ServiceLocator.LocalNotifs.DoFullSchedule);
        Assert.Empty(game.Log.Errors);

        // Taps a button that leads to a reward, closes the celebration, and waits until the ladder
        // is on top again, so the next tap can't hit the wrong dialog.
        void Take(string button)
        {
            game.Tap(button);
            game.WaitUntil(() => game.Top is SingleRewardCelebrationDialog);
            game.Run(1);
            game.PressBack();
            game.WaitUntil(() => game.Top is AdLadderDialog);
        }
    }
}
