namespace Studio.Game;

/// <summary>Parameters of prize wheel dialogs. The result is whether a spin was paid for.</summary>
public sealed class PrizeWheelDialogParams : BaseDialogParams<bool>
{
    public PrizeWheelDialogParams()
    {
        IsSystemDialog = true;
    }

    /// <summary>The wheel for the most valuable videos.</summary>
    public static PrizeWheelDialogParams Deluxe => new() { AssetName = "UI/PrizeWheels/DeluxeCpmPrizeWheelDialog" };

    public static PrizeWheelDialogParams Infinite => new() { AssetName = "UI/PrizeWheels/" + nameof(InfinitePrizeWheelDialog) };

    public static PrizeWheelDialogParams Iap => new() { AssetName = "UI/PrizeWheels/" + nameof(IapPrizeWheelDialog) };

    public int PrizeWheelEtid { get; set; }

    /// <summary>Asks for confirmation if the player leaves without a spin.</summary>
    public bool ShouldShowAbandonWarning { get; set; }

    /// <summary>True for the shop's wheel, which has a cooldown of some hours.</summary>
    public bool IsShopPrizeWheel { get; set; }
}
