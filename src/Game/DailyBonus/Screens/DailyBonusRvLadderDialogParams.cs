namespace Studio.Game;

/// <summary>Asks for the free gift and its ladder of videos.</summary>
public sealed class DailyBonusRvLadderDialogParams : BaseDialogParams<bool>
{
    public DailyBonusRvLadderDialogParams()
    {
        Result = true;
    }

    /// <summary>The daily bonus.</summary>
    public required int EntityTemplateId { get; init; }
}
