using Studio.Game;

namespace Studio.Gallery;

/// <summary>Parameters of <see cref="SampleDialog"/>. The result is true if the player took the gift.</summary>
public sealed class SampleDialogParams : BaseDialogParams<bool>
{
    public SampleDialogParams(string layout) => AssetName = "UI/Sample/" + layout;
}
