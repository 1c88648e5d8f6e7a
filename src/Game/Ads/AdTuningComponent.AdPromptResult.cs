namespace Studio.Game;

public sealed partial class AdTuningComponent
{
    /// <summary>Why an advert is to be shown.</summary>
    public sealed record AdPromptResult(string Reason, bool ShouldShow = true);
}
