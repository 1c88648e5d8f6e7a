namespace Studio.Game;

public partial class ResourceWidget
{
    /// <summary>Opens the screen or dialog where the player can get more of the resource.</summary>
    public void OnCurrencyClicked()
    {
        switch (ResourceEtid)
        {
            case KnownETs.ResourceEventTicket:
                TicketPurchaseDialog.Display().WrapErrors();
                break;
            case KnownETs.ResourceCollectionLevel:
                CollectionLevelDialog.Display("hud", -1).WrapErrors();
                break;
            case KnownETs.Gems:
                ShopDialog.Display(ShoppingContext.Coins, StatsSource).WrapErrors();
                break;
        }
    }

    /// <summary>Grants a resource. If its purse is visible, an icon flies there from the middle of the screen.</summary>
    public static async Task<PlayerCommandResult> GrantRewardWithDoober(int grantEtid, int grantAmount, string source)
    {
        var result = await GrantResourceCommand.Create(grantEtid, grantAmount, source, null).Enqueue();
        await new RewardFlight(result.Given).SendAll(from: null);
        return result;
    }
}
