using Studio.Engine;

namespace Studio.Game;

/// <summary>One die, wherever one is seen: on the tray, on the board, in previews. It tells its screen when it is tapped.</summary>
public sealed partial class GameDice : Component, IPointerClick
{
    /// <summary>The shadow below a classic die that lies flat.</summary>
    public const float FlatShadow = 6;

    /// <summary>The body: whatever moves the die moves this.</summary>
    public RectTransform Container = null!;
    public SceneObject SelectedContainer = null!;
    public StateSwitch SelectedStateSwitch = null!;
    public CanvasGroup InnerContainer = null!;
    public Picture Dice2D = null!;
    public Cube Dice3D = null!;

    /// <summary>This die is never shown as a cube.</summary>
    public bool Only2dDice;

    private Action<GameDice>? _onTapped;

    private DiceLook? _look;
    private bool _isHighlightedReRoll;

    /// <summary>A die that is only shown lets touches through to what lies below.</summary>
    public bool IsClickable { get => InnerContainer.BlocksTouches; set => InnerContainer.BlocksTouches = value; }

    /// <summary>The player whose die it is, and whose choice it wears. 0 for a classic die.</summary>
    public long OwnerId { get; set; }

    /// <summary>The face that is shown, 1 to 6.</summary>
    public int DiceValue { get; private set; } = 1;

    public bool IsSelected { get; private set; }

    public bool IsHighlighted { get; private set; }

    public bool Use3dDice => !Only2dDice && GameState.Player.GetExperimentVariant(ExperimentNames.Dice3D, 0) == 1;

    /// <summary>Makes the die ready for a new throw: neither selected nor highlighted.</summary>
    public void Setup(int dieValue, Action<GameDice>? onTapped)
    {
        _onTapped = onTapped;
        IsSelected = IsHighlighted = _isHighlightedReRoll = false;
        IsClickable = onTapped is not null;
        CleanupWiggle();
        Container.KillTweens();
        Container.LocalScale = System.Numerics.Vector3.One;
        bool is3d = Use3dDice;
        _look = DiceLook.Of(OwnerId);
        Dice2D.SceneObject.SetActive(!is3d);
        Dice3D.SceneObject.SetActive(is3d);
        SetValue(dieValue);
        InnerContainer.Alpha = 1;
        InnerContainer.IsInteractable = true;
        SelectedContainer.SetActive(false);
    }

    /// <summary>Shows a face in the look of a tile at a level, without a match around it.</summary>
    public void ShowTile(int dieValue, int tileEtid, int tileLevel)
    {
        Setup(dieValue, onTapped: null);
        IsClickable = false;
        _look = DiceLook.Of(tileEtid, tileLevel);
        SetValue(dieValue);
    }

    public void SetValue(int dieValue)
    {
        DiceValue = dieValue;
        if (Dice3D.SceneObject.ActiveSelf)
        {
            Dice3D.KillTweens();
            DiceLook.Dress(Dice3D, _look);
            Dice3D.Turn = Cube.Showing(dieValue);
        }
        else
        {
            DiceLook.Dress(Dice2D, _look, dieValue);
        }
    }

    /// <summary>Points at the die; with <paramref name="reroll"/> as one that is to be thrown again.</summary>
    public void SetHighlighted(bool on, bool reroll)
    {
        IsHighlighted = on;
        _isHighlightedReRoll = reroll;
        RenderHighlighted(on);
        CleanupWiggle();
    }

    public void RenderHighlighted(bool isHighlighted)
    {
        SelectedContainer.SetActive(isHighlighted && (!IsSelected || _isHighlightedReRoll));
        SelectedStateSwitch.SetState(_isHighlightedReRoll ? "reroll" : "default");
    }

    public void ToggleSelected()
    {
        IsSelected = !IsSelected;
        RenderSelected(IsSelected);
        CleanupWiggle();
    }

    /// <summary>A selected die has left its place: it lies on the board.</summary>
    public void RenderSelected(bool selected)
    {
        InnerContainer.Alpha = selected ? 0 : 1;
        InnerContainer.IsInteractable = selected;
        RenderHighlighted(!selected && IsHighlighted);
    }

    void IPointerClick.OnPointerClick(PointerEvent e)
    {
        if (IsClickable)
        {
            _onTapped?.Invoke(this);
            ServiceLocator.Sound.PlayClip(GameButton.ClickSound);
        }
    }
}
