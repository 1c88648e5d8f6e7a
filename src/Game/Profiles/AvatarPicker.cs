namespace Studio.Game;

/// <summary>A grid of faces, one of which is chosen.</summary>
public sealed class AvatarPicker(ScrollingGridView grid) : IAvatarOptionCallback
{
    private AvatarOptionCell? _cell;

    /// <summary>The player taps another face than the chosen one.</summary>
    public event Action<AvatarOptionCellData>? Picked;

    /// <summary>The player wants to upload a picture.</summary>
    public event Action? UploadWanted;

    public AvatarOptionCellData? Chosen { get; private set; }

    /// <summary>Shows faces; the chosen one is marked when it is among them.</summary>
    public void Show(IEnumerable<AvatarOptionCellData> options, string chosen)
    {
        var cells = options.ToList();
        _cell = null;
        Chosen = cells.Find(cell => cell.Option == chosen);
        grid.Init();
        grid.Populate(cells);
    }

    public AvatarOptionCellData Canned(string picture) => new(picture, AvatarOptionCellData.OptionType.Canned, this);

    public bool IsSelected(AvatarOptionCell cell)
    {
        bool isSelected = Chosen is not null && cell.Option.Option == Chosen.Option;
        if (isSelected)
        {
            _cell = cell;
        }

        return isSelected;
    }

    public void OnPlayerProfileSelected(AvatarOptionCell cell)
    {
        if (cell.Option.Type == AvatarOptionCellData.OptionType.CustomSet)
        {
            UploadWanted?.Invoke();
        }
        else if (cell.Option.Option != Chosen?.Option)
        {
            // Cells are used again for others while the list scrolls.
            if (_cell is not null && _cell.Option == Chosen)
            {
                _cell.Deselect();
            }

            (Chosen, _cell) = (cell.Option, cell);
            cell.Select();
            Picked?.Invoke(cell.Option);
        }
    }
}
