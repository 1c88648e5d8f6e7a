using Studio.Engine;

namespace Studio.Game;

/// <summary>A day of the week with the player's score, or the whole week. A tap shows the leaderboard.</summary>
public sealed class RankingChallengeDayItem : Component
{
    /// <summary>"today", "played", "missed", "next" or "week".</summary>
    public StateSwitch State = null!;
    public TextLabel DayLabel = null!;
    public TextLabel ScoreLabel = null!;
    public SceneObject Selected = null!;

    private Action? _choose;

    /// <param name="start">When the day begins. Null for the whole week.</param>
    /// <param name="score">The player's best score.</param>
    /// <param name="choose">Shows the leaderboard. Null if there is none.</param>
    public void Setup(DateTime? start, int score, Action? choose)
    {
        _choose = choose;
        bool isOver = start + RankingChallengeManager.DayLength <= GameTime.Now;
        State.State = start is null ? "week" : start > GameTime.Now ? "next" : !isOver ? "today" : score > 0 ? "played" : "missed";
        DayLabel.Text = start is { } day ? RankingChallengeManager.NameDay(day, "ddd") : Loc.alize("ranking_challenge_week");
        ScoreLabel.Text = score > 0 ? StringUtils.FormatNumber(score) : "";
        GetComponent<Button>()!.IsInteractable = choose is not null;
    }

    public void SetSelected(bool isSelected) => Selected.SetActive(isSelected);

    private void OnClicked() => _choose?.Invoke();
}
