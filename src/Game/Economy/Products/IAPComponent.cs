namespace Studio.Game;

/// <summary>A product of the store.</summary>
public sealed partial class IAPComponent
{
    /// <summary>Days that cost nothing at first. The content's number stands until a store tells its own.</summary>
    public int NativePromotionDuration => FreePromotionDurationDays;
}
