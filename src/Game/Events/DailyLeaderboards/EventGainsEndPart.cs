using System.Collections;

namespace Studio.Game;

/// <summary>
/// Shows the match's points and new places on the daily leaderboard and in the weekly event, while the player looks at the rewards.
/// </summary>
internal sealed class EventGainsEndPart : MatchEndPart
{
    public override bool IsDue => Gains.Any();

    public override bool IsOnPanel => true;

    public override IEnumerator Show()
    {
        // The view stays on the panel, so the other parts don't wait for it.
        End.Place<EventHUDScore>("UI/DailyLeaderboards/EventHUDScore").Receive([.. Gains], End.PlayerScoreLabel.Transform.Position).WrapErrors();
        yield break;
    }

    private IEnumerable<EventStand> Gains => Summary.Brought.EventStands.Where(stand => stand.ScoreAfter > stand.Score);
}
