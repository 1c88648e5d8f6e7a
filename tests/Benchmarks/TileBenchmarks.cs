/*
 * Measures what styled dice cost to draw: a single face, six rolling dice against six plain ones,
 * and the tab of dice against flat pictures in the same places. Start supplies the game for both
 * benchmarks and equips the player with a tile. Compared variants live in one scene, and before
 * each frame one is activated and the other deactivated, so that a frame pays for just one of
 * them.
 */
using System.Numerics;
using Studio.Engine;
using Studio.Game;
using Studio.Game.Tests;

namespace Studio.Benchmarks;

public static class TileBenchmarks
{
    public static void SixWornDiceRoll()
    {
        using var game = Start(out int tile);
        // The level matches the one that Start stores for this tile.
        var look = new DiceLook(tile, 4);
        Bench.Within("Drawing a face of a new tile style", () => game.Game.Do(() => look.Draw(6, isSide: true)), 0.005);

        var (worn, plain) = (Throw(GameState.Player.Id), Throw(0));
        Bench.Compare("Six styled dice roll: one frame", () => Roll(worn), "six plain ones", () => Roll(plain), 1.2, 201);

        SceneObject Throw(long ownerId) => game.Game.Do(() =>
        {
            var dice = new SceneObject("Dice");
            dice.SetParent(ServiceLocator.UI.SceneCanvas);
            for (int i = 0; i < 6; i++)
            {
                var die = new SceneObject("Die");
                die.SetParent(dice);
                die.Transform.SetSize(new(180));
                // The dice stand in a row from x = -400 to 400 (i = 5 gives -400 + 800). With a
                // size of 180 and a step of 160, neighbours overlap by 20.
                die.Transform.AnchoredPosition = new(-400 + i * 160, 0);
                var cube = (Cube)die.AddComponent(new Cube());
                DiceLook.Dress(cube, DiceLook.Of(ownerId));
                // Each axis makes whole turns at an even speed, so the loop starts again in the
                // same pose without a jump.
                Tween.Value(Vector3.Zero, new Vector3(360, 720, 360), 1.7f, angles => cube.Angles = angles).Ease(Ease.Linear).Loop();
            }

            return dice;
        });

        void Roll(SceneObject dice)
        {
            worn.SetActive(dice == worn);
            plain.SetActive(dice == plain);
            game.Engine.Frame();
        }
    }

    public static void TheTabOfDice()
    {
        using var game = Start(out _);
        var tab = game.Game.Do(() =>
        {
            var tab = game.Engine.Layouts.Create<TilesTabContent>("UI/Tiles/TilesTab", ServiceLocator.UI.SceneCanvas);
            tab.Display();
            return tab;
        });
        game.Game.Advance(1);
        var dice = tab.SceneObject.GetComponentsInChildren<GameDice>().ToList();
        var pictures = game.Game.Do(() => dice.ConvertAll(die =>
        {
            var picture = new SceneObject("Picture");
            // The picture is a sibling of the die, not its child, or it would vanish when Draw
            // deactivates the die.
            picture.SetParent(die.SceneObject.Parent);
            picture.Transform.Stretch();
            picture.AddComponent(new Picture { Sprite = die.Dice2D.Sprite });
            return picture;
        }));
        Bench.Compare($"Redrawing the tab with {dice.Count} dice", () => Draw(ready: false), "pictures only", () => Draw(ready: true), 1.5, 101);

        void Draw(bool ready)
        {
            dice.ForEach(die => die.SceneObject.SetActive(!ready));
            pictures.ForEach(picture => picture.SetActive(ready));
            game.Engine.Frame();
        }
    }

    private static StartedGame Start(out int tile)
    {
        var game = new StartedGame();
        game.Engine.FramesPerDrawing = 1;
        game.Start();
        PurchaseTrial.GoHome(game);
        var player = GameState.Player;
        player.PlayerStats = new() { GamesPlayed = 1 };
        tile = player.GetEntityTemplateByNameThisIsExpensive("e_tile_dragon")!.EntityTemplateId;
        // The same id has to be equipped and be the key of the state, or the level wouldn't belong
        // to the worn tile.
        player.CosmeticsState = new() { EquippedTileEtid = tile, TileStates = { [tile] = new() { Level = 4 } } };
        return game;
    }
}
