using System.Collections;
using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>The player's level and the progress to the next one. It first shows the state before the match.</summary>
public sealed class MatchEndLevel : Component
{
    public RectTransform Badge = null!;
    public TextLabel LevelLabel = null!;
    public ProgressBar Bar = null!;
    public SceneObject LevelUp = null!;
    public Particles Burst = null!;

    private int _level;
    private int _experience;
    private int _gained;

    private static IReadOnlyList<LevelThreshold> Levels =>
        ServiceLocator.GlobalEntityTemplateManager.GetEntityTemplateById(LevelManager.PlayerLevelConfig)?.Components?.LevelConfig?.Levels ?? [];

    /// <param name="reached">The level after the match, or null for the player's current level.</param>
    /// <param name="gained">The experience gained in the match, which is included in the level.</param>
    public void Setup(LevelState? reached, int gained)
    {
        var levels = Levels;
        var state = reached ?? GameState.Player.LevelState.GetValueOrDefault(LevelManager.PlayerLevelConfig);
        _gained = gained;
        _level = state?.LevelIndex ?? 0;
        _experience = (state?.XpInLevel ?? 0) - gained;
        while (_experience < 0 && _level > 0)
        {
            _experience += levels[_level--].Threshold;
        }

        _experience = Math.Max(0, _experience);
        LevelUp.SetActive(false);
        Render();
    }

    /// <summary>Doubles the experience that the match has earned.</summary>
    public void Double() => _gained *= 2;

    /// <summary>Fills the bar with the gained experience, level by level.</summary>
    public IEnumerator Fill()
    {
        while (_gained > 0 && Needed > 0)
        {
            int step = Math.Min(_gained, Needed - _experience);
            _gained -= step;
            _experience += step;
            yield return Bar.AnimateProgressBar(_experience, 0.5f, 0);
            if (_experience >= Needed)
            {
                yield return Rise();
            }
        }
    }

    private int Needed => _level + 1 < Levels.Count ? Levels[_level + 1].Threshold : 0;

    private Tween Rise()
    {
        _level++;
        _experience = 0;
        Render();
        ServiceLocator.Sound.PlayClip("StarAppear");
        LevelUp.SetActive(true);
        Burst.Play();
        Badge.LocalScale = new Vector3(1.8f);
        return Badge.ScaleTo(1, 0.6f).Ease(Ease.OutBack);
    }

    private void Render()
    {
        LevelLabel.Text = StringUtils.FormatNumber(_level + 1);
        if (Needed > 0)
        {
            Bar.Setup(_experience, Needed);
        }
        else
        {
            Bar.Setup(1, 1);
            Bar.Label.SafeSetText(Loc.alize("level_highest"));
        }
    }
}
