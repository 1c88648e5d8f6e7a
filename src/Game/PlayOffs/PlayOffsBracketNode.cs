using Studio.Engine;

namespace Studio.Game;

/// <summary>A match of the bracket, with its players and result.</summary>
public sealed class PlayOffsBracketNode : Component
{
    private const double ScorePause = 0.2;
    private const double WinnerPause = 0.3;
    private const float PopSeconds = 0.35f;

    /// <summary>"empty", "pending", "resolved" or "eliminated".</summary>
    public StateSwitch StateSwitch = null!;

    /// <summary>The two players, from top to bottom.</summary>
    public List<PlayOffsEntrant> Entrants = [];

    /// <summary>Highlights the match that the player plays next.</summary>
    public SceneObject MyFrame = null!;

    /// <summary>Highlights the match that the player has lost.</summary>
    public SceneObject MyLostFrame = null!;

    private bool _isTurned;

    public bool IsPlayerNode => Entrants.Exists(entrant => entrant.IsMe);

    public bool IsResolved { get; private set; }

    /// <summary>0 for the first player, 1 for the second.</summary>
    public int WinnerIndex { get; private set; }

    public PlayOffsEntrant? Winner => IsResolved ? GetEntrant(WinnerIndex) : null;

    /// <summary>Shows a match whose players aren't known yet.</summary>
    public void SetEmpty()
    {
        Entrants.ForEach(entrant => entrant.Show(new("", null, IsMe: false)));
        Change("empty", isResolved: false);
    }

    /// <summary>Shows both players without a result.</summary>
    public void Setup(PlayOffsName first, PlayOffsName second)
    {
        // In neighbouring matches between bots, the first and the second player win alternately. Sorting the bots by id hides this pattern.
        _isTurned = !first.IsMe && second.PlayerId != 0 && first.PlayerId > second.PlayerId;
        GetEntrant(0).Show(first);
        GetEntrant(1).Show(second);
        Change("pending", isResolved: false);
    }

    /// <summary>Animates the entrance of both players.</summary>
    public void Pop()
    {
        Transform.KillTweens();
        Transform.LocalScale = new(0.7f);
        Transform.ScaleTo(1, PopSeconds).Ease(Ease.OutBack);
    }

    /// <summary>Shows the result without animation.</summary>
    public void SetResolved(int winnerIndex, int score1, int score2)
    {
        WinnerIndex = winnerIndex;
        GetEntrant(0).ShowResult(score1, winnerIndex == 0);
        GetEntrant(1).ShowResult(score2, winnerIndex != 0);
        Change(IsPlayerNode && !GetEntrant(winnerIndex).IsMe ? "eliminated" : "resolved", isResolved: true);
    }

    /// <summary>Reveals the result, one score after the other.</summary>
    public async Task Resolve(int winnerIndex, int score1, int score2, CancellationToken end)
    {
        Entrants.ForEach(entrant => entrant.HideResult());
        await GetEntrant(0).PopScore(score1).WaitAsync(end);
        await Wait(ScorePause, end);
        await GetEntrant(1).PopScore(score2).WaitAsync(end);
        await Wait(WinnerPause, end);
        SetResolved(winnerIndex, score1, score2);
        await GetEntrant(winnerIndex).PopWinnerMark().WaitAsync(end);
    }

    private PlayOffsEntrant GetEntrant(int index) => Entrants[_isTurned ? 1 - index : index];

    private Task Wait(double seconds, CancellationToken end) => App.Waits.Seconds(seconds).WaitAsync(end);

    private void Change(string state, bool isResolved)
    {
        IsResolved = isResolved;
        StateSwitch.State = state;
        MyFrame.SetActive(state == "pending" && IsPlayerNode);
        MyLostFrame.SetActive(state == "eliminated");
    }
}
