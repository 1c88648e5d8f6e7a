using System.Collections;
using Studio.Engine;

namespace Studio.Game;

/// <summary>Shown while the opponent is playing: darkens everything except the opponent's avatar. The player can still leave the match.</summary>
public sealed class PlayerWaitingSequence : SequenceBehaviour
{
    public CanvasGroup Container = null!;
    public TextLabel WaitingText = null!;
    public SceneObject OpponentThinking = null!;

    private string _matchId = "";
    private SceneObject? _opponentProfileWidgetCopy;

    /// <summary>The avatar on the scoreboard that isn't darkened.</summary>
    public SceneObject OpponentProfileWidget { get; set; } = null!;

    private Match? Match => ServiceLocator.Zomper.GetMatch(_matchId);

    private bool HasOpponentPlayed => Match is not { } match || match.ActivePlayer == GameState.Player.Id || match.Status == Match.MatchStatus_Complete;

    /// <summary>Completes when the opponent has played and the table is visible again.</summary>
    public async Task ShowAsync(string matchId)
    {
        CleanUp();
        ResetUI();
        _matchId = matchId;
        await ShowAsync();
        WaitingText.Text = Loc.alize("waiting_for", "name", Match?.OpponentDisplayName ?? "");
        Container.SceneObject.SetActive(true);
        _opponentProfileWidgetCopy = OpponentProfileWidget.Clone(OpponentProfileWidget.Parent);
        _opponentProfileWidgetCopy.SetParent(Container.SceneObject, keepWorldPlace: true);
        OpponentThinking.SetActive(true);
        this.StartRoutine(WaitForTurn());
        await WaitForPromise();
    }

    public override void Hide()
    {
        base.Hide();
        ResetUI();
    }

    public override void ResetUI()
    {
        OpponentThinking.SetActive(false);
        Container.SceneObject.SetActive(false);
        _opponentProfileWidgetCopy.Live()?.Destroy();
        _opponentProfileWidgetCopy = null;
    }

    public override bool OnEscapeClicked() => true;

    /// <summary>Local bots have already answered; they only pretend to think.</summary>
    private IEnumerator WaitForTurn()
    {
        bool isLocal = Match?.IsLocalMatch == true;
        float fade = isLocal ? 0.2f : 0.35f;
        yield return FadeAsync(Container, fadeIn: true, fade, setActive: true);
        yield return Wait.Seconds(isLocal ? 0.6 : 3);
        while (!HasOpponentPlayed)
        {
            yield return Wait.Seconds(0.5);
        }

        yield return FadeAsync(Container, fadeIn: false, fade, setActive: true);
        Hide();
    }
}
