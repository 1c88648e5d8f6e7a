/*
 * Redraws the rounds, totals and task from ScoreboardRounds, which decides what is visible and
 * which round is current. The index is kept in _curRoundIndex, from which GetCurrentRoundScoreItem
 * later picks the row for new points. Rows are reused between updates and only added when there
 * are too few.
 */
using Studio.Engine;

namespace Studio.Game;

public sealed partial class MatchScoreboard
{
    /// <summary>Updates the rounds and totals from the match's state.</summary>
    /// <param name="recappingOpponentsTurn">True if the opponent's last turn is about to be shown, so it isn't included yet.</param>
    public void UpdateScoreboards(bool recappingOpponentsTurn)
    {
        var match = Match;
        var solo = MatchKind.Of(match) as SoloMatch;
        int turns = solo?.GetTurnLimit(match) ?? 0;
        var rounds = ScoreboardRounds.Of(match, recappingOpponentsTurn);
        _curRoundIndex = rounds.Current;
        for (int i = 0; i < rounds.Rows.Count; i++)
        {
            GetRoundListItemInstance(i + 1).Show(rounds.Rows[i], i - _curRoundIndex, hasOpponent: solo is null);
        }

        // Rows left over from a longer list are hidden but kept: with 9 instances and 7 rounds,
        // the last two.
        RoundListItemInstances.Skip(rounds.Rows.Count).SafeSetActive(false);
        OpponentProfile.SafeSetActive(solo is null);
        OpponentTotal.SafeSetActive(solo is null);
        // Sets the totals outright, which also stops a count that is still running.
        SetPlayerScore(rounds.PlayerTotal, animate: false);
        SetOpponentScore(rounds.OpponentTotal, animate: false);
        ScrollToCurrentRound(rounds.Rows.Count);
        string round = StringUtils.FormatNumber(_curRoundIndex + 1);
        RoundLabel.Text = solo is not null ? Loc.alize("turn_num", "num", round, "all", StringUtils.FormatNumber(turns)) : Loc.alize("round_num", "num", round);
        TaskLabel.Text = solo?.GetTask(match) ?? "";
        Task.SetActive(TaskLabel.Text.Length > 0);
        if (solo is not null)
        {
            TaskKind.State = solo.GetTaskKind(match);
        }
    }

    /// <summary>Scrolls the list so that the round before the current one stays visible, if the list is long enough.</summary>
    private void ScrollToCurrentRound(int rows)
    {
        float spacing = RoundListItemContainer.SceneObject.GetComponent<Column>()!.Spacing;
        float step = RoundListItemTemplate.Transform.Height + spacing;
        float end = Math.Max(0, rows * step - spacing - RoundListItemContainer.SceneObject.Parent!.Transform.Height);
        // With rows of 40, a spacing of 10 and a visible height of 200, 8 rows end at 8 * 50 - 10
        // - 200 = 190. Index 4 scrolls to 150, index 6 is held at 190 instead of 250, and index 0
        // at 0 instead of -50.
        float top = Math.Clamp(step * (_curRoundIndex - 1), 0, end);
        RoundListItemContainer.AnchoredPosition = RoundListItemContainer.AnchoredPosition with { Y = top };
    }

    private ScoreboardRoundListItem GetRoundListItemInstance(int round)
    {
        // Adds at most one row, so rounds must be requested in ascending order from 1.
        if (round > RoundListItemInstances.Count)
        {
            RoundListItemInstances.Add(RoundListItemTemplate.SceneObject.Clone(RoundListItemContainer.SceneObject).GetComponent<ScoreboardRoundListItem>()!);
        }

        var item = RoundListItemInstances[round - 1];
        // The row may have been hidden by an earlier, shorter update.
        item.SceneObject.SetActive(true);
        item.RoundLabel.Text = StringUtils.FormatNumber(round);
        return item;
    }
}
