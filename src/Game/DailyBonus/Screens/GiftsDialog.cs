namespace Studio.Game;

/// <summary>Shows all free gifts on one page.</summary>
public sealed class GiftsDialog : BaseDialog<GiftsDialogParams>
{
    public GiftList Gifts = null!;

    /// <summary>Completes when the player closes the dialog.</summary>
    public static Task<bool> Display() => new GiftsDialogParams().Open();

    protected override void Show() => Gifts.Refresh();
}
