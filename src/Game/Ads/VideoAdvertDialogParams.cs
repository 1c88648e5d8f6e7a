namespace Studio.Game;

/// <summary>Parameters of <see cref="VideoAdvertDialog"/>. The result is true if the advert ran to its end.</summary>
public sealed class VideoAdvertDialogParams : BaseDialogParams<bool>
{
    public VideoAdvertDialogParams()
    {
        IsSystemDialog = KeepsPace = true;
        PlayOpenSound = PlayCloseSound = false;
    }

    public AdFormat Format { get; init; } = AdFormat.Rewarded;
}
