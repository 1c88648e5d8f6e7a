using Studio.Engine;

namespace Studio.Game;

/// <summary>A picture in a grid of avatars.</summary>
public sealed class AvatarOptionCell : GridCellItem
{
    public SceneObject ImageContainer = null!;
    public SceneObject SelectedState = null!;

    /// <summary>Shown in the cell for uploading a picture.</summary>
    public SceneObject SetCustomState = null!;

    public AvatarOptionCellData Option => (AvatarOptionCellData)Data!;

    public override void OnNewDataReceived()
    {
        SelectedState.SetActive(Option.Handler.IsSelected(this));
        SetCustomState.SetActive(Option.Type == AvatarOptionCellData.OptionType.CustomSet);
        ShowPicture(Option).WrapErrors();
    }

    public void Select() => SelectedState.SetActive(true);

    public void Deselect() => SelectedState.SetActive(false);

    private void OnClick() => Option.Handler.OnPlayerProfileSelected(this);

    private async Task ShowPicture(AvatarOptionCellData option)
    {
        ImageContainer.DestroyAllChildren();
        var picture = await option.LoadPicture(ImageContainer);
        if (option != Data)
        {
            // The cell was recycled for another avatar meanwhile.
            picture.Live()?.Destroy();
        }
    }
}
