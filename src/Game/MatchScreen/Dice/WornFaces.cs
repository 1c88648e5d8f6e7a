using SkiaSharp;
using Studio.Engine;

namespace Studio.Game;

/// <summary>The six pictures of each look at each level, drawn when somebody first wears it.</summary>
public sealed class WornFaces
{
    private const int PictureSize = 256;

    private static readonly SKRect _classicPart = new(0.12f, 0.11f, 0.88f, 0.85f);

    /// <summary>All but the edge that a look shows below its face.</summary>
    private static readonly SKRect _sidePart = new(0.005f, 0.005f, 0.995f, 0.93f);

    private readonly Sprite[] _classic = [.. Enumerable.Range(1, 6).Select(face => EngineApp.Current.Sprites.Find($"icons/dice-{face}")!)];
    private readonly Dictionary<(int Tile, int Level, bool IsForCube), Sprite[]> _known = [];

    /// <summary>What everybody has.</summary>
    public static Sprite[] Classic => GameApp.Current.Services.Own<WornFaces>()._classic;

    /// <summary>What a player's dice wear; null for the classic look.</summary>
    /// <param name="playerId">Whose dice.</param>
    /// <param name="isForCube">Each picture is a whole side of a cube; else it is a die that lies flat.</param>
    public static Sprite[]? Of(long playerId, bool isForCube) =>
        CollectionLevelManager.TryGetTileStyle(playerId, out int tile, out int level) ? Get(tile, level, isForCube) : null;

    /// <summary>Puts a look on a cube; null is the classic one.</summary>
    public static void Dress(Cube cube, Sprite[]? faces)
    {
        cube.Faces = faces ?? Classic;
        cube.Part = faces is null ? _classicPart : _sidePart;
    }

    private static Sprite[]? Get(int tileEtid, int level, bool isForCube)
    {
        var known = GameApp.Current.Services.Own<WornFaces>()._known;
        if (!known.TryGetValue((tileEtid, level, isForCube), out var faces) && ET.Get(tileEtid)?.Components.TileStyle is { } tile)
        {
            faces = known[(tileEtid, level, isForCube)] = Draw(tile.TilePrefab.Path, level, isForCube);
        }

        return faces;
    }

    private static Sprite[] Draw(string path, int level, bool isForCube)
    {
        var style = EngineApp.Current.Layouts.Create<TileStyle>(path, ServiceLocator.UI.SceneCanvas);
        style.SetupTile(level);
        style.Crown.SetActive(false);
        var node = style.SceneObject;
        style.Transform.SetSize(new(TileStyle.DrawnSize));
        if (isForCube)
        {
            style.FillSide();
            node = style.Container.SceneObject;
        }

        var faces = new Sprite[6];
        for (int i = 0; i < faces.Length; i++)
        {
            style.Render(i + 1);
            faces[i] = Sprite.Photograph($"{path}-{level}-{i + 1}", node, PictureSize, PictureSize);
        }

        style.SceneObject.Destroy();
        return faces;
    }
}
