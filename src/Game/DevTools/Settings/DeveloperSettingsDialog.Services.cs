namespace Studio.Game;

// Tools for the store, adverts and the services.
public sealed partial class DeveloperSettingsDialog
{
    /// <summary>A promotion code that is accepted by the services inside a developer's game.</summary>
    public const string TestPromotionCode = "TESTGEMS";

    private DeveloperSettingsButton? _storeButton;

    private static string StoreLabel => GameApp.Current.Store is DesktopStore store ? $"Store: {store.Answer}" : "";

    private void AddServiceButtons()
    {
        if (GameApp.Current.Store is DesktopStore)
        {
            _storeButton = AddButton(ServiceGrid, StoreLabel, ChangeStore);
        }

        AddButton(ServiceGrid, "Recover purchases", static () => (Task)ServiceLocator.IapManager.RecoverPurchases());
        AddButton(ServiceGrid, "Promotion code", OnTestPromoCommandClicked);
        AddButton(ServiceGrid, "Bind Adjust ID", OnBindAdjustIdClicked);
        AddButton(ServiceGrid, "Invite me", static () => ServiceLocator.Social.Matches.SimulateInvite());
        AddButton(ServiceGrid, "Set rating", static () => Tell(ServiceLocator.Social.Matches.AdminSetELO));
        AddButton(ServiceGrid, "Set match limit", static () => Tell(ServiceLocator.Social.Matches.SetMatchLimit));
        AddButton(ServiceGrid, "Null reference", OnNPEClicked, DangerousButtonColor);
        if (GameApp.Current.Attribution is DesktopAttribution attribution)
        {
            AddButton(ServiceGrid, "Came by an advert", () => attribution.ComeBy(new("Test network", "Test campaign") { CostAmount = 0.5, CostCurrency = "USD" }));
        }
    }

    /// <summary>Asks for a number and passes it to a service. Only works with services that allow developer actions.</summary>
    private static async Task Tell(Func<int, Task> service)
    {
        if (await NumberEntry.Ask<int>() is { } number and > 0)
        {
            await service(number);
        }
    }

    /// <summary>Throws an exception, to test error reporting.</summary>
    private static Task OnNPEClicked() => Task.FromException(new NullReferenceException("Test error"));

    /// <summary>Changes the result of the next payments.</summary>
    private void ChangeStore()
    {
        var store = (DesktopStore)GameApp.Current.Store;
        store.Answer = (StoreAnswer)(((int)store.Answer + 1) % ((int)StoreAnswer.Breaks + 1));
        _storeButton!.Label.Text = StoreLabel;
    }

    private static async Task OnTestPromoCommandClicked()
    {
        var offer = await ServiceLocator.ShopManager.ApplyPromotionCode(TestPromotionCode, autoApply: true);
        await AlertDialog.Display("Promotion code", $"{TestPromotionCode}: {(offer.Successful ? "applied" : "refused")}", "OK", systemLayer: true);
    }

    private static Task OnBindAdjustIdClicked() => ServiceLocator.UserAccountManager.BindAdjustId("FTHSDWC");
}
