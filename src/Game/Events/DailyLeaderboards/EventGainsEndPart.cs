using System.Collections;

namespace Studio.Game;

/// <summary>What the match has brought on the board of the day, and in the event of the week. It comes while the player looks at the rewards.</summary>
internal sealed class EventGainsEndPart : MatchEndPart
{
    public override bool IsDue => Gains.Any();

    public override bool IsOnPanel => true;

    public override IEnumerator Show()
    {
        // It stays on the panel, so nothing waits for it.
        End.Place<EventHUDScore>("UI/DailyLeaderboards/EventHUDScore").Receive([.. Gains], End.PlayerScoreLabel.Transform.Position).WrapErrors();
        yield break;
    }

    private IEnumerable<EventStand> Gains => Summary.Brought.EventStands.Where(stand => stand.ScoreAfter > stand.Score);
}
