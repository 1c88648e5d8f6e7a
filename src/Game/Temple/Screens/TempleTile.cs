using Studio.Engine;

namespace Studio.Game;

/// <summary>A tile of the temple's board: a stone slab that a pickaxe breaks.</summary>
public sealed class TempleTile : Component
{
    private const float CrackSeconds = 0.12f;

    /// <summary>The slab, until it is broken.</summary>
    public ClipPlayer Tile = null!;
    public Button Slab = null!;
    public Picture Stone = null!;
    public SceneObject Crack = null!;
    public Particles BreakParticles = null!;
    public Particles Dust = null!;

    public (int Row, int Column) BoardPos { get; private set; }

    public bool IsBroken => !Slab.SceneObject.ActiveSelf;

    /// <summary>Called with the tile that was tapped.</summary>
    public Action<TempleTile>? OnSelected { get; set; }

    public void Setup(int row, int column, bool isBroken, string stone)
    {
        BoardPos = (row, column);
        Stone.Sprite = UIUtils.FindPicture(stone);
        Slab.SceneObject.SetActive(!isBroken);
    }

    /// <summary>The slab cracks and bursts.</summary>
    public async Task Break()
    {
        Crack.SetActive(true);
        await Tile.Play("crack").Ended;
        if (!IsDestroyed)
        {
            Burst();
        }
    }

    /// <summary>The slab bursts without being struck.</summary>
    public void BurstAfter(float seconds)
    {
        Tween.Call(seconds, () => Crack.SetActive(true)).On(this);
        Tween.Call(seconds + CrackSeconds, Burst).On(this);
    }

    private void Burst()
    {
        Slab.SceneObject.SetActive(false);
        BreakParticles.Play();
        Dust.Play();
    }

    private void OnClicked() => OnSelected?.Invoke(this);
}
