/*
 * Fill sets the texts and the icon from the request, while Look sets only what changes during a
 * claim. A click starts the claim, refreshes the row at once and again after the result, then
 * shows the rewards or a failure message.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>A team mate has helped the player, who can claim the gift for it here.</summary>
public sealed class ChatGiftRow : ChatRow
{
    public TextLabel RequestTypeLabel = null!;
    public TextLabel RequestDescLabel = null!;
    public TextLabel QuantityLabel = null!;
    public Picture Icon = null!;

    /// <summary>"claim", "claiming" or "claimed".</summary>
    public StateSwitch State = null!;

    protected override void Fill(ChatItem item)
    {
        base.Fill(item);
        string type = item.Request.Type.ToLowerInvariant();
        RequestTypeLabel.Text = Loc.alize(type + "_claimed_title");
        RequestDescLabel.Text = Loc.alize(type + "_claimed_body");
        var gifts = item.Request.ReceiverGrants;
        // Only a single resource grant has an amount and an icon to show. Two grants, or one of
        // another type, get the generic gift text, and an empty list gets no text.
        var resource = gifts is [{ GrantType: GrantType.ResourceGrant } only] ? only : null;
        QuantityLabel.Text = resource is not null ? Loc.alize("reward_amount", "amount", StringUtils.FormatNumber(resource.GrantAmount)) : gifts.Count > 0 ? Loc.alize("guild_generic_gift") : "";
        Icon.SceneObject.SetActive(resource is not null);
        if (resource is not null)
        {
            ServiceLocator.UI.SetIcon(Icon.Transform, resource.GrantSubjectId).WrapErrors();
        }
    }

    protected override void Look(ChatItem item)
    {
        base.Look(item);
        State.SafeSetState(ServiceLocator.Teams.IsBeingClaimed(item.Request, item.Author) ? "claiming" : item.Clicker?.Claimed == true ? "claimed" : "claim");
    }

    /// <summary>If claiming fails, the player can try again.</summary>
    private async Task OnClaimClicked()
    {
        var item = Item!;
        // Awaited only after Look, so that the row can show the running claim.
        var claim = ServiceLocator.Teams.ClaimRequest(item.Request, item.Author);
        Look(item);
        var result = await claim;
        // During the wait the row may have been destroyed or given another entry, which this
        // result must not change.
        if (!IsDestroyed && Item == item)
        {
            Look(item);
        }

        ChatGifts.Show(result, this.Live()?.Icon.Transform);
        if (!result.Successful)
        {
            TeamDialog.TellFailure();
        }
    }
}
