using Studio.Engine;

namespace Studio.Game;

/// <summary>The slot for a gem above a door of the temple. Its shape shows what to look for below the tiles.</summary>
public sealed class TempleGem : Component
{
    /// <summary>The length of a cell at the size of gems in this place.</summary>
    private const float CellSize = 52;

    public Picture Empty = null!;
    public Picture Found = null!;
    public Particles Sparkles = null!;

    public HiddenGem Gem { get; private set; } = null!;

    /// <summary>The gem below the tiles. It is removed from there once it is found.</summary>
    public Picture BoardGem { get; private set; } = null!;

    public bool IsFound => !BoardGem.SceneObject.ActiveSelf;

    public static string PictureOf(HiddenGem gem) => gem.Width > gem.Height ? "temple/gem-wide" : gem.Width < gem.Height ? "temple/gem-tall" : "temple/gem-big";

    public void Setup(HiddenGem gem, Picture boardGem, bool isFound)
    {
        (Gem, BoardGem) = (gem, boardGem);
        Transform.SetSize(new(gem.Width * CellSize, gem.Height * CellSize));
        Empty.Sprite = Found.Sprite = boardGem.Sprite = UIUtils.FindPicture(PictureOf(gem));
        BoardGem.SceneObject.SetActive(!isFound);
        Found.SceneObject.SetActive(isFound);
    }

    /// <summary>Called when the gem has arrived here.</summary>
    public void Land()
    {
        Found.SceneObject.SetActive(true);
        Found.GetComponent<ClipPlayer>()!.Play("default");
        Sparkles.Play();
    }
}
