using System.Globalization;
using Studio.Engine;

namespace Studio.Game;

/// <summary>The layout of a collectable look for dice. Each level adds a more precious rim.</summary>
public sealed class TileStyle : Component
{
    /// <summary>The size that the layout is designed for, including the margin around a die in its picture.</summary>
    public const float DrawnSize = 420;

    public RectTransform Container = null!;
    public Panel Body = null!;

    /// <summary>A pattern on the body, below the pips.</summary>
    public Picture Pattern = null!;

    /// <summary>The picture used for each pip.</summary>
    public Picture TileSprite = null!;
    public SceneObject Pips = null!;

    /// <summary>The crown above the rim, at the highest level.</summary>
    public SceneObject Crown = null!;

    /// <summary>"1" to "6".</summary>
    public StateSwitch DiceValueSwitch = null!;

    /// <summary>The decorations that the levels above the first add.</summary>
    public List<SceneObject> UpgradeLevels = [];

    public void SetupTile(int tileLevel)
    {
        for (int i = 0; i < UpgradeLevels.Count; i++)
        {
            UpgradeLevels[i].SetActive(i + 1 < tileLevel);
        }
    }

    public void Render(int dieValue) => DiceValueSwitch.State = dieValue.ToString(CultureInfo.InvariantCulture);

    /// <summary>Makes the look cover a cube's side completely. The cube rounds the corners itself.</summary>
    /// <returns>The object to draw on the side.</returns>
    public SceneObject FillSide()
    {
        Crown.SetActive(false);
        var style = Body.Style;
        Body.Style = new SurfaceStyle { Face = style.Face, Diagonal = style.Diagonal, Edge = style.Edge, Depth = style.Depth };
        Pattern.Radius = 0;
        Container.LocalScale = System.Numerics.Vector3.One;
        return Container.SceneObject;
    }

    /// <summary>Adds a margin for parts that extend beyond the die.</summary>
    /// <param name="room">The size of the picture relative to the die.</param>
    /// <returns>The object to draw, including the margin.</returns>
    public SceneObject LeaveRoom(float room)
    {
        Transform.SetSize(new(DrawnSize * room));
        Container.LocalScale = System.Numerics.Vector3.One;
        return SceneObject;
    }

    protected override void Awake()
    {
        foreach (var pip in Pips.GetComponentsInChildren<Picture>(includeInactive: true))
        {
            pip.Sprite = TileSprite.Sprite;
        }
    }

    /// <summary>Scales the look to the size of its parent, such as a die, a row of prizes or a card.</summary>
    protected override void LateUpdate()
    {
        float scale = Math.Min(Transform.Width, Transform.Height) / DrawnSize;
        if (Container.LocalScale.X != scale)
        {
            Container.SafeSetScale(scale);
        }
    }
}
