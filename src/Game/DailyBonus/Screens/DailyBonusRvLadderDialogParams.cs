namespace Studio.Game;

/// <summary>Parameters of <see cref="DailyBonusRvLadderDialog"/>.</summary>
public sealed class DailyBonusRvLadderDialogParams : BaseDialogParams<bool>
{
    public DailyBonusRvLadderDialogParams()
    {
        Result = true;
    }

    /// <summary>The template of the daily bonus.</summary>
    public required int EntityTemplateId { get; init; }
}
