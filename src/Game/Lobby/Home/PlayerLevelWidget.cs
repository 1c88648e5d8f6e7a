/*
 * Draws the current player's level and XP afresh on each Render, which HomeTabContent calls on
 * display and when XP changes.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>The player's level, and the progress towards the next one.</summary>
public sealed class PlayerLevelWidget : Component
{
    public TextLabel Level = null!;
    public ProgressBar Progress = null!;

    public void Render()
    {
        var player = GameState.Player;
        Level.Text = StringUtils.FormatNumber(player.PlayerLevel);
        int next = ServiceLocator.LevelManager.GetNextLevelTheshold(player, GameTime.Now, LevelManager.PlayerLevelConfig);
        int xp = player.LevelState.GetValueOrDefault(LevelManager.PlayerLevelConfig)?.XpInLevel ?? 0;
        // A threshold of 0 or less hides the bar, so GlideTo only gets a positive target.
        Progress.SceneObject.SetActive(next > 0);
        if (next > 0)
        {
            Progress.GlideTo(xp, next);
        }
    }
}
