using System.Globalization;

namespace Studio.Game;

public sealed partial class MatchScoreboard
{
    /// <summary>How many rounds to come are listed.</summary>
    private const int Upcoming = 4;

    /// <summary>Builds the rounds and totals from the match's record.</summary>
    /// <param name="recappingOpponentsTurn">The opponent's last turn is about to be shown: it does not count yet.</param>
    public void UpdateScoreboards(bool recappingOpponentsTurn)
    {
        var rounds = Match.DeserializedGameState!.GetTurnsByRound();
        _curRoundIndex = rounds.Count - 1;
        if (rounds.Count == 0 || (!recappingOpponentsTurn && rounds[^1] is { playerTurn: not null, opponentTurn: not null }))
        {
            rounds.Add(default);
            _curRoundIndex = rounds.Count - 1;
        }
        else if (recappingOpponentsTurn && rounds.Count > 1 && rounds[^1] is { playerTurn: null, opponentTurn: not null })
        {
            _curRoundIndex--;
        }

        rounds.AddRange(Enumerable.Repeat(default(MatchGameState.Round), Upcoming));
        RoundListItemInstances.ForEach(item => item.SceneObject.SetActive(false));
        int player = 0;
        int opponent = 0;
        for (int i = 0; i < rounds.Count; i++)
        {
            var item = GetRoundListItemInstance(i + 1);
            item.PlayerInfo.Show(rounds[i].playerTurn);
            item.OpponentInfo.Show(rounds[i].opponentTurn);
            item.StateSwitch.SetState(i < _curRoundIndex ? "prev" : i == _curRoundIndex ? "current" : "next");
            if (i == _curRoundIndex)
            {
                item.OpponentInfo.ShowWaiting();
                if (rounds[i].playerTurn is null)
                {
                    item.PlayerInfo.ShowWaiting();
                }
            }

            player += i <= _curRoundIndex ? rounds[i].playerTurn?.Score ?? 0 : 0;
            opponent += i < _curRoundIndex ? rounds[i].opponentTurn?.Score ?? 0 : 0;
        }

        SetPlayerScore(player, animate: false);
        SetOpponentScore(opponent, animate: false);
        float step = RoundListItemTemplate.Transform.Height + 8;
        RoundListItemContainer.AnchoredPosition = RoundListItemContainer.AnchoredPosition with { Y = Math.Max(0, step * (_curRoundIndex - 1)) };
        RoundLabel.Text = Loc.alize("round_num", "num", (_curRoundIndex + 1).ToString(CultureInfo.CurrentCulture));
    }

    private ScoreboardRoundListItem GetRoundListItemInstance(int round)
    {
        if (round > RoundListItemInstances.Count)
        {
            RoundListItemInstances.Add(RoundListItemTemplate.SceneObject.Clone(RoundListItemContainer.SceneObject).GetComponent<ScoreboardRoundListItem>()!);
        }

        var item = RoundListItemInstances[round - 1];
        item.SceneObject.SetActive(true);
        item.RoundLabel.Text = round.ToString(CultureInfo.CurrentCulture);
        return item;
    }
}
