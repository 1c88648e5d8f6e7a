namespace Studio.Game;

/// <summary>Parameters of <see cref="DailyBonusRandomCardsDialog"/>. The result is true if the player has turned a card.</summary>
public sealed class DailyBonusDialogRandomCardsParams : BaseDialogParams<bool>
{
    public DailyBonusDialogRandomCardsParams() => AssetName = "UI/DailyBonus/" + nameof(DailyBonusRandomCardsDialog);

    /// <summary>The template of the daily bonus.</summary>
    public required int EntityTemplateId { get; init; }

    /// <summary>True if a tutorial has opened the dialog.</summary>
    public bool FromFTUE { get; init; }
}
