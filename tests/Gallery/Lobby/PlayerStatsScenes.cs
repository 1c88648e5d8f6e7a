/*
 * Shows the player's statistics, empty, with typical numbers, or scrolled down. The numbers are
 * written to GameState before Open creates the screen, and Open returns it so that a scene can go
 * on to scroll it.
 */
using Studio.Engine;
using Studio.Game;

namespace Studio.Gallery;

public static class PlayerStatsScenes
{
    public static void NewPlayer() => Open();

    public static void Regular()
    {
        // The 83 wins and 61 losses leave 4 of the 148 games that were neither.
        var stats = GameState.Player.PlayerStats = new()
        {
            GamesPlayed = 148,
            GamesWon = 83,
            GamesLost = 61,
            HighestScore = 7350,
            AverageScore = 4480,
            HighestRoundScore = 3200,
            AverageRoundScore = 545,
            CurrentWinStreak = 6,
            HighestWinStreak = 12,
            SuperScores = 512,
        };
        int[] counts = [1240, 317, 88, 12, 1, 43, 27, 19, 5];
        for (int i = 0; i < counts.Length; i++)
        {
            stats.SuperScoreCounts[i] = counts[i];
        }

        Open();
    }

    /// <summary>Scrolled to the end of the list.</summary>
    public static async Task Rolls()
    {
        Regular();
        GameState.Player.PlayerStats!.NumYatzys = 30;
        var scroll = Open().GetComponentInChildren<ScrollView>()!;
        // Gives the screen a moment to lay out its content before the position is changed.
        await Touch.Wait(0.1);
        // Shifts the content up by 900 units from where it is, without checking where the list
        // ends.
        scroll.Content!.AnchoredPosition += new System.Numerics.Vector2(0, 900);
    }

    private static PlayerStatsScreenView Open()
    {
        var screen = EngineApp.Current.Layouts.Create<PlayerStatsScreenView>("UI/PlayerStats/PlayerStatsScreenView", ServiceLocator.UI.SceneCanvas);
        screen.Init(null!, MainScene.PlayerStatsScreenViewId);
        screen.OnShowing(back: false);
        return screen;
    }
}
