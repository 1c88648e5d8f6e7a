/*
 * Shows one product with its price and terms, charges through a callback and tells the player the
 * outcome. Display creates the sheet, fills it and waits on _closed, which OnDestroy completes, so
 * the caller resumes however the sheet is destroyed. State drives the flow: Pay leads from "ask"
 * through "paying" to "paid", which closes by itself, or to "told", which waits for the player to
 * close it.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>The store's payment sheet, shown on top of the game.</summary>
public sealed class StoreSheet : Component
{
    private const double PaySeconds = 0.9;

    public Picture Icon = null!;
    public TextLabel Title = null!;
    public TextLabel Terms = null!;
    public TextLabel Price = null!;
    public TextLabel Told = null!;

    /// <summary>"ask", "paying", "paid" or "told".</summary>
    public StateSwitch State = null!;

    private readonly TaskCompletionSource _closed = new();
    private Func<StoreAnswer> _pay = () => StoreAnswer.Pays;

    /// <summary>Completes when the sheet has closed.</summary>
    /// <param name="pay">Charges the player and returns the result. Not called if they close the sheet without paying.</param>
    public static async Task Display(StoreProduct product, StorePrice price, Func<StoreAnswer> pay)
    {
        var made = await ServiceLocator.UI.AddRawToSystemCanvas("UI/Store/StoreSheet");
        if (made?.GetComponent<StoreSheet>() is { } sheet)
        {
            sheet.Fill(product, price, pay);
            await sheet._closed.Task;
        }
    }

    public Task OnPayClicked() => Pay();

    public void OnCloseClicked() => Leave().WrapErrors();

    protected override void OnDestroy() => _closed.TrySetResult();

    private void Fill(StoreProduct product, StorePrice price, Func<StoreAnswer> pay)
    {
        _pay = pay;
        if (product.Picture.Length > 0)
        {
            UIUtils.SetSprite(Icon, product.Picture).WrapErrors();
        }

        Title.Text = product.Title;
        Price.Text = price.Text;
        // The trial matters only for subscriptions. With 7 free days and a period of 30, the text
        // is "store_sheet_free_days" with days 7 and period 30; without a trial, it is
        // "store_sheet_renews".
        Terms.Text = product.SubscriptionDays == 0
            ? Loc.alize("store_sheet_once")
            : Loc.alize(
                product.FreeDays > 0 ? "store_sheet_free_days" : "store_sheet_renews",
                "days", product.FreeDays.ToString(), "period", product.SubscriptionDays.ToString(), "price", price.Text);
    }

    private async Task Pay()
    {
        if (State.State != "ask")
        {
            return;
        }

        // The charge runs before the pause, so its result stands even if the sheet is destroyed
        // while "paying" is shown. No await separates the check of "ask" from the change to
        // "paying", so a second tap can't charge again.
        var answer = _pay();
        State.State = "paying";
        await App.Waits.Seconds(PaySeconds);
        if (!this.Exists())
        {
            return;
        }

        if (answer == StoreAnswer.Pays)
        {
            State.State = "paid";
            ServiceLocator.Sound.PlayClip("CashRegister");
            await App.Waits.Seconds(PaySeconds);
            await Leave();
            return;
        }

        Told.Text = Loc.alize(answer switch
        {
            StoreAnswer.Declines => "store_sheet_declined",
            StoreAnswer.Defers => "store_sheet_pending",
            StoreAnswer.IsOwned => "store_sheet_owned",
            _ => "store_sheet_no_connection",
        });
        State.State = "told";
    }

    private async Task Leave()
    {
        // Closing is refused while "paying", so that the player sees the answer. In "paid", a tap
        // may close the sheet before Pay does.
        if (State.State == "paying" || !this.Exists())
        {
            return;
        }

        await GetComponent<DialogMotion>()!.PlayClose();
        this.Live()?.SceneObject.Destroy();
    }
}
