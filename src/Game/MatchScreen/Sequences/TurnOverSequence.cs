using System.Collections;
using Studio.Engine;

namespace Studio.Game;

/// <summary>Shown while the opponent takes a long time. The player can play another match meanwhile.</summary>
public sealed class TurnOverSequence : SequenceBehaviour
{
    private const string Source = "match_waiting";

    public CanvasGroup Container = null!;
    public TextLabel WaitingText = null!;

    private string _matchId = "";

    private Match? Match => ServiceLocator.Zomper.GetMatch(_matchId);

    /// <param name="matchId">The match in which it is the opponent's turn.</param>
    /// <param name="finished">Called when the opponent has played.</param>
    public void Show(string matchId, Action<object?> finished)
    {
        Show(finished);
        _matchId = matchId;
        WaitingText.Text = Loc.alize("waiting_for", "name", Match?.OpponentDisplayName ?? "");
        SetVisibility(Container, true);
        this.StartRoutine(WaitForTurn());
    }

    public override void Hide(object? data)
    {
        base.Hide(data);
        ResetUI();
    }

    public override void ResetUI() => Container.SceneObject.SetActive(false);

    private IEnumerator WaitForTurn()
    {
        do
        {
            yield return Wait.Seconds(0.5);
        }
        while (Match?.ActivePlayer != GameState.Player.Id);
        Hide();
    }

    private Task OnNextMatchClicked() => ServiceLocator.Zomper.BeginPlayNextMatch(Source);

    private Task OnNewMatchClicked() => ServiceLocator.Zomper.BeginPlayNewMatch(Source);
}
