using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>The race at the end of a match: how far the player was, and how far the match has brought them.</summary>
public sealed class RaceModeMatchWidget : Component
{
    private const float Seconds = 0.5f;

    /// <summary>"default", or "complete" when the goal is reached.</summary>
    public StateSwitch StateSwitch = null!;

    public ProgressBar ProgressBar = null!;
    public TextLabel ScoreText = null!;
    public List<TextLabel> GoalText = [];

    /// <summary>The room of one win, with a mark at its end.</summary>
    public SceneObject DotTemplate = null!;

    public SceneObject DotContainer = null!;

    /// <summary>Shows the race as it was before the match.</summary>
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

    /// <summary>Brings it to where it is now. Ends when that is seen.</summary>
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
