namespace Studio.Game;

/// <summary>Asks for the cards of the day. The answer tells whether the player has turned one.</summary>
public sealed class DailyBonusDialogRandomCardsParams : BaseDialogParams<bool>
{
    public DailyBonusDialogRandomCardsParams() => AssetName = "UI/DailyBonus/" + nameof(DailyBonusRandomCardsDialog);

    /// <summary>The daily bonus.</summary>
    public required int EntityTemplateId { get; init; }

    /// <summary>A tutorial has led here.</summary>
    public bool FromFTUE { get; init; }
}
