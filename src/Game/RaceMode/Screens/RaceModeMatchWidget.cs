using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>The race's progress at the end of a match: first before the match, then after it.</summary>
public sealed class RaceModeMatchWidget : Component
{
    private const float Seconds = 0.5f;

    /// <summary>"default", or "complete" once the goal is reached.</summary>
    public StateSwitch StateSwitch = null!;

    public ProgressBar ProgressBar = null!;
    public TextLabel ScoreText = null!;
    public List<TextLabel> GoalText = [];

    /// <summary>The section of the bar for one win, with a mark at its end.</summary>
    public SceneObject DotTemplate = null!;

    public SceneObject DotContainer = null!;

    /// <summary>Shows the progress before the match.</summary>
    public void Setup(RaceStand race)
    {
        StateSwitch.State = "default";
        ScoreText.Text = StringUtils.FormatNumber(race.ScoreBefore);
        GoalText.ForEach(label => label.Text = StringUtils.FormatNumber(race.Goal));
        ProgressBar.Setup(race.ScoreBefore, race.Goal);
        foreach (var dot in DotContainer.Children.Where(dot => dot != DotTemplate).ToList())
        {
            dot.Destroy();
        }

        for (int i = 1; i <= race.Goal; i++)
        {
            var dot = DotTemplate.Clone(DotContainer);
            dot.SetActive(true);
            dot.Children[0].SetActive(i < race.Goal);
        }
    }

    /// <summary>Animates the bar to the progress after the match.</summary>
    public async Task Animate(RaceStand race)
    {
        ScoreText.Text = StringUtils.FormatNumber(race.Score);
        if (race.Score > race.ScoreBefore)
        {
            ServiceLocator.Sound.PlayClip("StarAppear");
            ScoreText.Transform.LocalScale = new Vector3(1.2f);
            ScoreText.Transform.ScaleTo(1, Seconds).Ease(Ease.OutCubic);
            await ProgressBar.AnimateProgressBar(race.Score, Seconds, 0);
        }

        if (this.Exists() && race.Score >= race.Goal)
        {
            StateSwitch.State = "complete";
        }
    }
}
