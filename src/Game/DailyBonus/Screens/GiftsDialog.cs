namespace Studio.Game;

/// <summary>All free gifts on one page.</summary>
public sealed class GiftsDialog : BaseDialog<GiftsDialogParams>
{
    public GiftList Gifts = null!;

    /// <summary>Ends when the player has left it.</summary>
    public static Task<bool> Display() => new GiftsDialogParams().Open();

    protected override void Show() => Gifts.Refresh();
}
