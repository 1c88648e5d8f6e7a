/*
 * Opens the result dialog of a best match and compares the player's stock of its first reward
 * before and after a skipped and a fully watched video.
 */
using Studio.Gallery;

namespace Studio.Game.Tests;

public class RankingChallengeFinishedTest
{
    /// <summary>Closing the video early grants nothing, and tapping the button with two fingers only shows one video.</summary>
    [Fact]
    public void Watching_the_whole_video_doubles_the_rewards_once()
    {
        using var game = new ScreenGame();
        game.Open(RankingChallengeScenes.Best);
        game.WaitUntil(() => game.Top is RankingChallengeFinishedDialog);
        game.Run(2);
        var reward = ((RankingChallengeFinishedDialogParams)game.Top!.BaseParameters).Summary.grants![0];
        int before = Have();

        game.Tap("DoubleButton");
        game.Run(1);
        game.Tap("SkipButton");
        game.Run(1);
        Assert.Equal(before, Have());

        game.Tap(game.Find("DoubleButton")!, fingers: 2);
        // Two rounds, because a second finger could have queued a second video. Such a video would
        // be watched to its end and rewarded too, and the final count would then be too high by
        // one reward.
        for (int i = 0; i < 2; i++)
        {
            game.Run(VideoAdvertDialog.Seconds + 1);
            if (game.Top is VideoAdvertDialog)
            {
                game.Tap("RewardButton");
                game.Run(1);
            }
        }

        Assert.Equal(before + reward.GrantAmount, Have());

        int Have() => GameState.Player.GetResourceValue(reward.GrantSubjectId, GameTime.Now, includeExpiring: true);
    }
}
