using Studio.Game;

namespace Studio.Gallery;

/// <summary>The answer is true when the player took the gift.</summary>
public sealed class SampleDialogParams : BaseDialogParams<bool>
{
    public SampleDialogParams(string layout) => AssetName = "UI/Sample/" + layout;
}
