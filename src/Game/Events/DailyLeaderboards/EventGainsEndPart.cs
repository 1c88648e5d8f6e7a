using System.Collections;

namespace Studio.Game;

/// <summary>What the match has brought on the board of the day, and in the event of the week. It comes while the player looks at the rewards.</summary>
internal sealed class EventGainsEndPart : MatchEndPart
{
    public override bool IsDue => FindGains().Count > 0;

    public override IEnumerator Show()
    {
        End.Place<EventHUDScore>("UI/DailyLeaderboards/EventHUDScore").Receive(FindGains(), End.PlayerScoreLabel.Transform.Position).WrapErrors();
        yield break;
    }

    private List<EventGain> FindGains() =>
        [.. new[] { ServiceLocator.DailyLeaderboardManager.FindGain(Summary), WeekEventManager.FindGain(Summary) }.OfType<EventGain>()];
}
