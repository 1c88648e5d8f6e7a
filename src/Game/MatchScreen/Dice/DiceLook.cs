using SkiaSharp;
using Studio.Engine;

namespace Studio.Game;

/// <summary>The look of a player's dice: a collectable tile and its level. Null is the classic look, which everyone has.</summary>
public sealed record DiceLook(int TileEtid, int Level)
{
    /// <summary>The size of a flat die's picture relative to the die. The picture is larger because it includes the crown and the shadow.</summary>
    public const float Room = 1.25f;

    private const int FlatSize = 480;
    private const int SideSize = 256;

    private static readonly SKRect _classicPart = new(0.12f, 0.11f, 0.88f, 0.85f);

    /// <summary>The part of the picture that covers a side of a cube, without the edge below the face.</summary>
    private static readonly SKRect _sidePart = new(0.005f, 0.005f, 0.995f, 0.93f);

    /// <summary>Returns the current look of a player's dice.</summary>
    public static DiceLook? Of(long playerId) => CollectionLevelManager.TryGetTileStyle(playerId, out int tile, out int level) ? Of(tile, level) : null;

    /// <summary>Returns the look of a tile at a level, or the classic look if the tile has none.</summary>
    public static DiceLook? Of(int tileEtid, int level) => ServiceLocator.CollectionLevelManager.HasTileStyle(tileEtid) ? new(tileEtid, level) : null;

    /// <summary>Shows a flat die in its own rect.</summary>
    public static void Dress(Picture die, DiceLook? look, int value)
    {
        die.Sprite = look is null ? Classic(value) : Pictures.Get(look, value, isSide: false);
        die.Shadow = look is null ? GameDice.FlatShadow : 0;
        die.Transform.SafeSetScale(look is null ? 1 : Room);
    }

    /// <summary>Applies the look to all sides of a cube.</summary>
    public static void Dress(Cube cube, DiceLook? look)
    {
        cube.Faces = [.. Enumerable.Range(1, 6).Select(value => look is null ? Classic(value) : Pictures.Get(look, value, isSide: true))];
        cube.Part = look is null ? _classicPart : _sidePart;
    }

    /// <summary>Draws a face with this look, without using the cache.</summary>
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

    /// <summary>A cache of the faces that have been shown, so that each is drawn only once.</summary>
    private sealed class LookPictures
    {
        /// <summary>Maximum number of cached pictures, which use about 50 MB. By then, the first ones are rarely needed again.</summary>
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
