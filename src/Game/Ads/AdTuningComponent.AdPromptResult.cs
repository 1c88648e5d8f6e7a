namespace Studio.Game;

public sealed partial class AdTuningComponent
{
    /// <summary>Whether an advert or prompt may be shown, and the reason.</summary>
    public sealed record AdPromptResult(string Reason, bool ShouldShow = true)
    {
        /// <summary>The limited-time offer to show, if any.</summary>
        public int LTOId { get; init; }
    }
}
