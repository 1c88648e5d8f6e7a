using SkiaSharp;
using Studio.Engine;

namespace Studio.Game;

/// <summary>What dice wear: a tile that players collect, and how precious it is. Null stands for the classic look, which everybody has.</summary>
public sealed record DiceLook(int TileEtid, int Level)
{
    /// <summary>How much larger than a die the picture of one is that lies flat: its crown and its shadow need room.</summary>
    public const float Room = 1.25f;

    private const int FlatSize = 480;
    private const int SideSize = 256;

    private static readonly SKRect _classicPart = new(0.12f, 0.11f, 0.88f, 0.85f);

    /// <summary>The part of a look without the edge below its face.</summary>
    private static readonly SKRect _sidePart = new(0.005f, 0.005f, 0.995f, 0.93f);

    /// <summary>What a player's dice wear now.</summary>
    public static DiceLook? Of(long playerId) => CollectionLevelManager.TryGetTileStyle(playerId, out int tile, out int level) ? Of(tile, level) : null;

    /// <summary>The look of a tile; what isn't one gives the classic look.</summary>
    public static DiceLook? Of(int tileEtid, int level) => ServiceLocator.CollectionLevelManager.HasTileStyle(tileEtid) ? new(tileEtid, level) : null;

    /// <summary>Shows a die that lies flat, in its own rect.</summary>
    public static void Dress(Picture die, DiceLook? look, int value)
    {
        die.Sprite = look is null ? Classic(value) : Pictures.Get(look, value, isSide: false);
        die.Shadow = look is null ? GameDice.FlatShadow : 0;
        die.Transform.SafeSetScale(look is null ? 1 : Room);
    }

    /// <summary>Puts the look on all sides of a cube.</summary>
    public static void Dress(Cube cube, DiceLook? look)
    {
        cube.Faces = [.. Enumerable.Range(1, 6).Select(value => look is null ? Classic(value) : Pictures.Get(look, value, isSide: true))];
        cube.Part = look is null ? _classicPart : _sidePart;
    }

    /// <summary>Draws a face anew.</summary>
    public Sprite Draw(int value, bool isSide)
    {
        string path = ET.Get(TileEtid)!.Components.TileStyle.TilePrefab.Path;
        if (ServiceLocator.AssetManager.CreatePart<TileStyle>(path, ServiceLocator.UI.SceneCanvas) is not { } style)
        {
            return Classic(value);
        }

        style.SetupTile(Level);
        style.Render(value);
        var body = isSide ? style.FillSide() : style.LeaveRoom(Room);
        int size = isSide ? SideSize : FlatSize;
        var picture = Sprite.Photograph($"{path}-{Level}-{value}", body, size, size);
        style.SceneObject.Destroy();
        return picture;
    }

    private static LookPictures Pictures => GameApp.Current.Services.Own<LookPictures>();

    private static Sprite Classic(int value) => EngineApp.Current.Sprites.Find($"icons/dice-{value}")!;

    /// <summary>The faces that somebody has worn or looked at; each is drawn once.</summary>
    private sealed class LookPictures
    {
        /// <summary>How many looks are kept, some 50 MB. After so many the first ones are hardly seen again.</summary>
        private const int Most = 100;

        private readonly Dictionary<(DiceLook Look, int Value, bool IsSide), Sprite> _known = [];

        public Sprite Get(DiceLook look, int value, bool isSide)
        {
            if (!_known.TryGetValue((look, value, isSide), out var picture))
            {
                if (_known.Count >= Most)
                {
                    _known.Clear();
                }

                picture = _known[(look, value, isSide)] = look.Draw(value, isSide);
            }

            return picture;
        }
    }
}
