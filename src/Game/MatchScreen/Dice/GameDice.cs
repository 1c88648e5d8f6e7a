using Studio.Engine;

namespace Studio.Game;

/// <summary>A die on the tray, on the board or in a preview. Notifies its screen when it is tapped.</summary>
public sealed partial class GameDice : Component, IPointerClick
{
    /// <summary>The shadow below a flat classic die.</summary>
    public const float FlatShadow = 6;

    /// <summary>The die's body. Animations of the die move this object.</summary>
    public RectTransform Container = null!;
    public SceneObject SelectedContainer = null!;
    public StateSwitch SelectedStateSwitch = null!;
    public CanvasGroup InnerContainer = null!;
    public Picture Dice2D = null!;
    public Cube Dice3D = null!;

    /// <summary>True if this die is never shown as a cube.</summary>
    public bool Only2dDice;

    private Action<GameDice>? _onTapped;

    private DiceLook? _look;
    private bool _isHighlightedReRoll;

    /// <summary>True if the die can be tapped. Otherwise, touches go through to what is below.</summary>
    public bool IsClickable { get => InnerContainer.BlocksTouches; set => InnerContainer.BlocksTouches = value; }

    /// <summary>The player who owns the die and has chosen its look, or 0 for a classic die.</summary>
    public long OwnerId { get; set; }

    /// <summary>The visible face, from 1 to 6.</summary>
    public int DiceValue { get; private set; } = 1;

    public bool IsSelected { get; private set; }

    public bool IsHighlighted { get; private set; }

    public bool Use3dDice => !Only2dDice && GameState.Player.GetExperimentVariant(ExperimentNames.Dice3D, 0) == 1;

    /// <summary>Prepares the die for a new throw: neither selected nor highlighted.</summary>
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

    /// <summary>Shows a face in the look of a tile and level, outside of a match.</summary>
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

    /// <summary>Highlights the die. With <paramref name="reroll"/>, it is marked as selected for a reroll.</summary>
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

    /// <summary>Hides a selected die on the tray, because it is shown on the board.</summary>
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
