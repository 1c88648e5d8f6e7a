namespace Studio.Game;

/// <summary>Parameters of <see cref="VipAdInterstitialDialog"/>. The result is true if the player chose Premium.</summary>
public sealed class VipAdInterstitialDialogParams : BaseDialogParams<bool>;
