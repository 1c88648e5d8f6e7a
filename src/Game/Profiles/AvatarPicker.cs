namespace Studio.Game;

/// <summary>A grid of avatars from which the player chooses one.</summary>
public sealed class AvatarPicker(ScrollingGridView grid) : IAvatarOptionCallback
{
    private AvatarOptionCell? _cell;

    /// <summary>Raised when the player selects another avatar.</summary>
    public event Action<AvatarOptionCellData>? Picked;

    /// <summary>Raised when the player wants to upload a picture.</summary>
    public event Action? UploadWanted;

    public AvatarOptionCellData? Chosen { get; private set; }

    /// <summary>Shows the avatars and marks the chosen one, if it is among them.</summary>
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
            // Cells are recycled while the grid scrolls, so this one may show another avatar by now.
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
