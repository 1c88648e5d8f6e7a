using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows the goal at the start of a solo challenge match.</summary>
public sealed class SoloChallengeSequence : SequenceBehaviour
{
    public CanvasGroup Opening = null!;

    /// <summary>The kind of goal.</summary>
    public StateSwitch Kind = null!;
    public TextLabel ObjectiveLabel = null!;

    /// <summary>Completes when the table is visible again.</summary>
    public Task ShowStart()
    {
        var objective = SoloChallengeManager.MatchObjective;
        Kind.State = objective?.Type.ToString() ?? "";
        ObjectiveLabel.Text = SoloChallengeManager.Describe(objective);
        ServiceLocator.Sound.PlayClip("MatchStart");
        return ShowFor(Opening, 1.8);
    }

    public override void ResetUI() => Opening.SceneObject.SetActive(false);
}
