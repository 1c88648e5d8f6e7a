using Studio.Engine;

namespace Studio.Game;

/// <summary>Opens a match of the solo challenge with its goal.</summary>
public sealed class SoloChallengeSequence : SequenceBehaviour
{
    public CanvasGroup Opening = null!;

    /// <summary>What kind of goal it is.</summary>
    public StateSwitch Kind = null!;
    public TextLabel ObjectiveLabel = null!;

    /// <summary>Ends when the table can be seen again.</summary>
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
