namespace Studio.Game;

// Starts the event's matches.
public sealed partial class ScoreEventScreenView
{
    /// <summary>Continues the unfinished match, or enters a new one. Further taps are ignored until the match is open.</summary>
    private async Task OnPlayClicked()
    {
        if (!_terms.Hold(out var terms))
        {
            return;
        }

        if (_event is not { HasEnded: false } timed)
        {
            Back();
            return;
        }

        var (events, id, entry) = (Events, timed.UniqueId, terms.Entry);
        if (entry is null or ScoreEventEntry.Late)
        {
            Back();
        }
        else if (entry == ScoreEventEntry.Tickets && !events.Kind.CanPay(GameState.Player, GameTime.Now))
        {
            await TicketPurchaseDialog.Display();
        }
        else
        {
            using var video = entry == ScoreEventEntry.Video ? await WatchVideo(events, id) : null;
            if (entry != ScoreEventEntry.Video || video is not null)
            {
                await events.Play(entry == ScoreEventEntry.Tickets ? "event_screen_ticket" : "event_screen", id, entry.Value, video);
            }
        }
    }

    /// <summary>Shows a video that pays for a match. Before the video, makes sure that the event can be entered.</summary>
    private async Task<VideoPayment?> WatchVideo(ScoreEventManager events, long eventId)
    {
        if (!await WhileHere(ScoreEventManager.Join(eventId)))
        {
            AlertDialog.Display(Loc.alize("score_event_error_header"), Loc.alize("score_event_error_body")).WrapErrors();
            return null;
        }

        return await SpawnRewardedVideo.WatchOrSkip(events.Kind.MatchId);
    }
}
