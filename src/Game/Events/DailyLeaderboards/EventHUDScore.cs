using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// Shows the player's score in an event at the end of a match. The new points fly to it, and the place is updated. Several events are shown one after
/// the other.
/// </summary>
public sealed class EventHUDScore : Component
{
    private const float CountSeconds = 0.5f;
    private const float FadeSeconds = 0.3f;
    private const float SecondsOfEach = 2.2f;

    public CanvasGroup Group = null!;
    public Picture ScoreIcon = null!;
    public TextLabel AmountLabel = null!;
    public TextLabel PlaceLabel = null!;

    private EventStand? _shown;

    /// <summary>Shows the scores and places from before the match, and then adds the match's points. The last event stays visible.</summary>
    /// <param name="gains">The changes, one for each event.</param>
    /// <param name="from">Where the points start to fly.</param>
    public async Task Receive(IReadOnlyList<EventStand> gains, Vector3 from)
    {
        Group.Alpha = 0;
        foreach (var gain in gains)
        {
            if (_shown is not null)
            {
                await App.Waits.Seconds(SecondsOfEach);
                await (IsHere ? Group.FadeTo(0, FadeSeconds).Ended : Task.CompletedTask);
            }

            if (!IsHere || !await Receive(gain, from))
            {
                return;
            }
        }
    }

    /// <summary>False if the view is gone, for example because the player has started the next match.</summary>
    private bool IsHere => !IsDestroyed && SceneObject.ActiveInHierarchy;

    private async Task<bool> Receive(EventStand gain, Vector3 from)
    {
        Show(gain);
        await Group.FadeTo(1, FadeSeconds).Ended;
        if (IsHere && ScoreIcon.Sprite is { } picture)
        {
            await PictureFlight.Send(SceneObject, picture, from, ScoreIcon.Transform.Position, 3, Bump, size: 76, staysInLayer: true).Ended;
        }

        if (IsHere)
        {
            Climb(gain);
        }

        return IsHere;
    }

    private static string Describe(EventStand gain, int score) => gain.Goal > 0
        ? Loc.alize("event_threshold_progress", "curr", StringUtils.FormatNumber(Math.Min(score, gain.Goal)), "max", StringUtils.FormatNumber(gain.Goal))
        : StringUtils.FormatNumber(score);

    private static string DescribePlace(int rank) => rank < 0 ? "" : Loc.alize("place_alone", "place", StringUtils.GetOrdinal(rank + 1));

    /// <summary>Opens the event if it is still running.</summary>
    private Task OnClicked() => ServiceLocator.Events.GetEvent(_shown?.EventId ?? 0) is not { HasEnded: false } timed ? Task.CompletedTask
        : WeekEventManager.IsOfWeek(timed) ? EventDetailsDialog.Display(timed)
        : DailyLeaderboardDialog.Display("match_end");

    private void Show(EventStand gain)
    {
        _shown = gain;
        ScoreIcon.SafeSetSprite(gain.Icon);
        AmountLabel.KillTweens();
        AmountLabel.Text = Describe(gain, gain.Score);
        PlaceLabel.Text = DescribePlace(gain.Rank);
    }

    private void Climb(EventStand gain)
    {
        AmountLabel.CountTo(gain.Score, gain.ScoreAfter, CountSeconds, score => Describe(gain, (int)score));
        PlaceLabel.Text = DescribePlace(gain.RankAfter);
        if (gain.RankAfter >= 0 && (gain.RankAfter < gain.Rank || gain.Rank < 0))
        {
            PlaceLabel.Transform.LocalScale = new Vector3(1.6f);
            PlaceLabel.Transform.ScaleTo(1, CountSeconds).Ease(Ease.OutBack);
        }
    }

    private void Bump()
    {
        ScoreIcon.Transform.KillTweens();
        ScoreIcon.Transform.LocalScale = new Vector3(1.35f);
        ScoreIcon.Transform.ScaleTo(1, 0.25f).Ease(Ease.OutBack);
    }
}
