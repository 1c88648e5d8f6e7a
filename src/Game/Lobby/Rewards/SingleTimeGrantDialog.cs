using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows a one-time gift, which is granted before the dialog opens.</summary>
public sealed class SingleTimeGrantDialog : BaseDialog<SingleTimeGrantDialogParams>, IRewardView
{
    public TextLabel BodyText = null!;
    public TextLabel QuantityLabel = null!;
    public RectTransform IconHolder = null!;

    public Grant? Grant => Parameters.Grants[0];

    RectTransform IRewardView.Transform => IconHolder;

    /// <summary>
    /// Grants the gift, and completes when the player closes the dialog. Completes immediately if the gift was already granted or isn't available
    /// yet.
    /// </summary>
    public static async Task<bool> Display(int entityTemplateId)
    {
        var result = await ClaimSingleTimeRewardCommand.Create(entityTemplateId).Enqueue();
        if (result.Given.Count == 0)
        {
            ServiceLocator.ViewEvents.RaiseEvent(new ViewEvent { PopupClosed = new() { PopupName = nameof(SingleTimeGrantDialog) } }, delay: true);
            return true;
        }

        return await new SingleTimeGrantDialogParams { EntityTemplateId = entityTemplateId, Grants = result.Given, Flight = new(result.Given) }.Open();
    }

    protected override void Show()
    {
        GameState.ProgressionBar?.Blur();
        ServiceLocator.Sound.PlayClip("DailyPuzzleCollect");
        string name = ET.GetName(Parameters.EntityTemplateId);
        string amount = StringUtils.FormatNumber(Grant!.GrantAmount);
        // Gifts without their own texts have a general title.
        bool hasTexts = Loc.HasKey(LocalizationSheet.General, name + "_title");
        HeaderText.Text = Loc.alize(hasTexts ? name + "_title" : "chest_overlay_title");
        BodyText.Text = hasTexts ? Loc.alize(name + "_body", "amount", amount) : "";
        QuantityLabel.Text = amount;
        (ET.Get(Parameters.EntityTemplateId)?.Components?.SingleTimeGrant?.Icon is { Path.Length: > 0 } icon
            ? ServiceLocator.UI.SetImage(IconHolder, icon)
            : ServiceLocator.UI.SetIcon(IconHolder, Grant.GrantSubjectId)).WrapErrors();
    }

    protected override void BeforeClose()
    {
        GameState.ProgressionBar?.UnBlur();
        ServiceLocator.Sound.PlayClip("CashRegister");
        Parameters.Flight.SendAll([this]).WrapErrors();
    }
}
