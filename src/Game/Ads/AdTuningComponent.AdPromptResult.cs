namespace Studio.Game;

public sealed partial class AdTuningComponent
{
    /// <summary>Why an advert is to be shown.</summary>
    public sealed record AdPromptResult(string Reason, bool ShouldShow = true)
    {
        /// <summary>The limited offer that is to be shown, if it is one.</summary>
        public int LTOId { get; init; }
    }
}
