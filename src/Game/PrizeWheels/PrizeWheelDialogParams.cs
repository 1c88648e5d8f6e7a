namespace Studio.Game;

/// <summary>Asks for a prize wheel. The answer tells whether a spin was paid for.</summary>
public sealed class PrizeWheelDialogParams : BaseDialogParams<bool>
{
    public PrizeWheelDialogParams()
    {
        IsSystemDialog = true;
    }

    /// <summary>The wheel of the best videos.</summary>
    public static PrizeWheelDialogParams Deluxe => new() { AssetName = "UI/PrizeWheels/DeluxeCpmPrizeWheelDialog" };

    public static PrizeWheelDialogParams Infinite => new() { AssetName = "UI/PrizeWheels/" + nameof(InfinitePrizeWheelDialog) };

    public static PrizeWheelDialogParams Iap => new() { AssetName = "UI/PrizeWheels/" + nameof(IapPrizeWheelDialog) };

    public int PrizeWheelEtid { get; set; }

    /// <summary>Asks for a confirmation when the player leaves without a spin.</summary>
    public bool ShouldShowAbandonWarning { get; set; }

    /// <summary>The shop's wheel rests for hours after a spin.</summary>
    public bool IsShopPrizeWheel { get; set; }
}
