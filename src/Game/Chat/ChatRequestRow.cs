/*
 * Fill sets the texts of the request, and Look shows its progress and whether the player can help.
 * A click counts the action, starts the help and refreshes the row before and after the result.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>A member's request for help. The other members can help here.</summary>
public sealed class ChatRequestRow : ChatRow
{
    public TextLabel RequestTypeLabel = null!;
    public TextLabel RequestDescLabel = null!;
    public ProgressBar Progress = null!;

    /// <summary>"help", "sending", "helped" or "closed". Null in the template of the player's own request.</summary>
    public StateSwitch? State;

    protected override void Fill(ChatItem item)
    {
        base.Fill(item);
        string type = item.Request.Type.ToLowerInvariant();
        RequestTypeLabel.Text = Loc.alize(type + "_title");
        // A template without a state switch belongs to the player's own request, and gets the
        // "_mine" text.
        RequestDescLabel.Text = Loc.alize(type + (State is null ? "_mine" : "_body"));
    }

    protected override void Look(ChatItem item)
    {
        base.Look(item);
        var request = item.Request;
        Progress.Setup(request.Clickers.Count, request.ClickersMax);
        var teams = ServiceLocator.Teams;
        // The order matters: help under way comes before help already given, and "help" needs an
        // open request, no cooldown for its type and time left.
        State.SafeSetState(
            teams.IsBeingClicked(request) ? "sending"
            : request.Clickers.ContainsKey(GameState.Player.Id) ? "helped"
            : teams.CanClickRequest(request) && !teams.IsOnClickCoolDown(request.Type) && GameTime.Now.ToUnixTime() < request.ExpiresOn ? "help" : "closed");
    }

    private async Task OnHelpClicked()
    {
        var item = Item!;
        Stats.Count(StatsAction.request_click, (StatsProp.request_type, item.Request.Type));
        var help = ServiceLocator.Teams.ClickRequest(item.Request);
        Look(item);
        var result = await help;
        // The row may show another entry by now, so it is refreshed only if it still holds this
        // one.
        if (!IsDestroyed && Item == item)
        {
            Look(item);
        }

        ChatGifts.Show(result, this.Live()?.Progress.Transform);
        // Stays silent if the request can no longer be helped, for then trying again is pointless.
        if (!result.Successful && ServiceLocator.Teams.CanClickRequest(item.Request))
        {
            TeamDialog.TellFailure();
        }
    }
}
