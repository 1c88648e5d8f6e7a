using System.Globalization;
using Studio.Engine;

namespace Studio.Game;

/// <summary>A look for dice that players collect. With each level it gets a more precious rim.</summary>
public sealed class TileStyle : Component
{
    /// <summary>The size that the layout is drawn for, with the room around that a die has in its picture.</summary>
    public const float DrawnSize = 420;

    public RectTransform Container = null!;
    public Panel Body = null!;

    /// <summary>Lies on the body, below the pips.</summary>
    public Picture Pattern = null!;

    /// <summary>The picture that stands for each pip.</summary>
    public Picture TileSprite = null!;
    public SceneObject Pips = null!;

    /// <summary>Stands over the rim of the highest level.</summary>
    public SceneObject Crown = null!;

    /// <summary>"1" to "6".</summary>
    public StateSwitch DiceValueSwitch = null!;

    /// <summary>What each level above the first adds.</summary>
    public List<SceneObject> UpgradeLevels = [];

    public void SetupTile(int tileLevel)
    {
        for (int i = 0; i < UpgradeLevels.Count; i++)
        {
            UpgradeLevels[i].SetActive(i + 1 < tileLevel);
        }
    }

    public void Render(int dieValue) => DiceValueSwitch.State = dieValue.ToString(CultureInfo.InvariantCulture);

    /// <summary>Lets the look cover a side of a cube to its corners, which the cube rounds itself.</summary>
    /// <returns>What the side shows.</returns>
    public SceneObject FillSide()
    {
        Crown.SetActive(false);
        var style = Body.Style;
        Body.Style = new SurfaceStyle { Face = style.Face, Diagonal = style.Diagonal, Edge = style.Edge, Depth = style.Depth };
        Pattern.Radius = 0;
        Container.LocalScale = System.Numerics.Vector3.One;
        return Container.SceneObject;
    }

    /// <summary>Makes room around the look for what reaches beyond it.</summary>
    /// <param name="room">How much larger than the die all is.</param>
    /// <returns>All of it.</returns>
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

    /// <summary>Fits the look into whatever it stands in: a die, a row of prizes, a card.</summary>
    protected override void LateUpdate()
    {
        float scale = Math.Min(Transform.Width, Transform.Height) / DrawnSize;
        if (Container.LocalScale.X != scale)
        {
            Container.SafeSetScale(scale);
        }
    }
}
