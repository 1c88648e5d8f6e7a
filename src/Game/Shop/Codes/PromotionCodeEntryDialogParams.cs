namespace Studio.Game;

/// <summary>Parameters of <see cref="PromotionCodeEntryDialog"/>. The result is the applied offer, or null.</summary>
public sealed class PromotionCodeEntryDialogParams : BaseDialogParams<PromotionOffer?>;
