using System.Globalization;
using Studio.Engine;

namespace Studio.Game;

/// <summary>A look for dice that players collect. With each level it gets a more precious rim.</summary>
public sealed class TileStyle : Component
{
    /// <summary>The size that the layout is drawn for, with the room around that a die has in its picture.</summary>
    private const float DrawnSize = 420;

    public RectTransform Container = null!;

    /// <summary>The picture that stands for each pip.</summary>
    public Picture TileSprite = null!;
    public SceneObject Pips = null!;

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

    protected override void Awake()
    {
        foreach (var pip in Pips.GetComponentsInChildren<Picture>(includeInactive: true))
        {
            pip.Sprite = TileSprite.Sprite;
        }
    }

    /// <summary>It fills whatever it stands in: a die, a row of prizes, a card.</summary>
    protected override void LateUpdate()
    {
        float scale = Math.Min(Transform.Width, Transform.Height) / DrawnSize;
        if (Container.LocalScale.X != scale)
        {
            Container.SafeSetScale(scale);
        }
    }
}
