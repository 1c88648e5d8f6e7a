namespace Studio.Game;

/// <summary>Asks for a full-screen advert. The answer is true when it ran to its end.</summary>
public sealed class VideoAdvertDialogParams : BaseDialogParams<bool>
{
    public VideoAdvertDialogParams()
    {
        IsSystemDialog = KeepsPace = true;
        PlayOpenSound = PlayCloseSound = false;
    }

    public AdFormat Format { get; init; } = AdFormat.Rewarded;
}
