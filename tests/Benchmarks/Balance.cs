/*
 * Plays simulated matches and prints each statistic beside its target range, marking those outside
 * it. Run plays whole careers first, then a regular player against hard bots, and finally the
 * duels. Matches are played through static calls that work on the open PlayedGame, so each method
 * creates one from a seed before it touches GameState, and finishes its matches before disposing
 * of it. The PlayedMatch lists are then all that the statistics need.
 */
using Studio.Game;

namespace Studio.Benchmarks;

/// <summary>Plays ten thousand matches and compares the results with the ranges in docs/balance.md.</summary>
internal static class Balance
{
    private const int Players = 500;
    private const int MatchesEach = 20;

    // A bot that answers a lead this large with turns this big would look rigged.
    private const int ClearLead = 2500;
    private const int BigTurn = 1500;
    private const int HugeTurn = 2000;

    /// <summary>
    /// The lower bound belongs to the range and the upper one doesn't: a lead of 1,000 counts in
    /// the third range, and 2,500 in the last.
    /// </summary>
    private static readonly (int Least, int Most)[] _leads = [(int.MinValue, 0), (0, 1000), (1000, ClearLead), (ClearLead, int.MaxValue)];
    private static readonly DiceLuck _luck = new();

    public static void Run()
    {
        var careers = Enumerable.Range(0, Players).Select(PlayCareer).ToList();
        // The first match of a career is the practice match. It counts among the first ten, but is
        // left out of the classic ones.
        var first = careers.ConvertAll(c => c[0]);
        var firstTen = careers.SelectMany(c => c.Take(10)).ToList();
        var classic = careers.SelectMany(c => c.Skip(1)).ToList();
        var later = careers.SelectMany(c => c.Skip(10)).ToList();
        var turns = classic.SelectMany(m => m.MyTurns).ToList();

        Print("First match lost", Share(first, m => !m.IsWon), 0, 0.06);
        // Dividing by the players instead of the matches gives wins per player, from 0 to 10.
        Print("Wins among the first ten matches", firstTen.Count(m => m.IsWon) / (double)Players, 5.5, 6.5);
        Print("Wins among the next ten", later.Count(m => m.IsWon) / (double)Players, 5, 6);
        Print("Minutes of a match", classic.Average(m => m.Minutes), 2, 4);
        // With 500 careers of 19 classic matches, this is element 8,550 of 9,500 sorted lengths.
        Print("Minutes of a match, 90th percentile", classic.Select(m => m.Minutes).Order().ElementAt(classic.Count * 9 / 10), 2, 5);
        Print("Turns of a match", classic.Average(m => m.MyTurns.Count), 8, 10);
        Print("Points of a turn", turns.Average(t => t.Score), 500, 600);
        Print("Share of turns that are busts", turns.Count(t => t.Score == 0) / (double)turns.Count, 0.12, 0.22);
        Print("Matches decided by 500 points or less", Share(classic, m => m.Margin <= 500), 0.33, 0.5);
        Print("Matches decided by 1,500 points or less", Share(classic, m => m.Margin <= 1500), 0.55, 0.75);
        PrintAnswers("Bots", classic);
        // IsWon is the player's result, so a lost match is one that the bot won. The share is
        // taken only of matches that the bot should lose.
        Print("Bots that should lose, but win", Share(later.Where(m => !m.BotShouldWin), m => !m.IsWon), 0.02, 0.1);
        Print("The same against new players", Share(firstTen.Where(m => !m.BotShouldWin), m => !m.IsWon), 0.15, 0.3);
        Print("Bots that should win, but lose", Share(later.Where(m => m.BotShouldWin), m => m.IsWon), 0.25, 0.4);
        Print("The same against new players", Share(firstTen.Where(m => m.BotShouldWin), m => m.IsWon), 0.3, 0.45);
        var (hard, hardest) = (PlayAgainst(KnownETs.HardBotDifficulty), PlayAgainst(KnownETs.VeryHardBotDifficulty));
        Print("Hard bots that lose", Share(hard, m => m.IsWon), 0.2, 0.3);
        Print("Very hard bots that lose", Share(hardest, m => m.IsWon), 0.08, 0.16);
        PrintAnswers("Hard bots", [.. hard, .. hardest]);
        Print("Share of wins if some bots are hard", Enumerable.Range(0, Players / 5).Average(PlayWithHardBots), 0.52, 0.58);
        RunDuels();
    }

    /// <summary>Returns the share of matches that a player wins when the game chooses the bots' difficulty.</summary>
    private static double PlayWithHardBots(int seed)
    {
        using var game = new PlayedGame(seed);
        GameState.Player.PlayerStats = new() { GamesPlayed = 50, BotGamesPlayed = 50, BotGamesWon = 28, AverageScore = 4500 };
        ServiceLocator.FeatureHardBotManager.Init();
        // The difficulty is chosen anew before each of the 40 matches.
        return Enumerable.Range(0, 40).Average(_ => PlayedGame.Play(bot: ServiceLocator.FeatureHardBotManager.ChooseDifficulty()).IsWon ? 1.0 : 0);
    }

    /// <summary>Prints how often a regular player wins in the duel journey and in each round of the play-offs.</summary>
    public static void RunDuels()
    {
        (string Bot, string Mode, double Chance)[] bots =
        [
            ("dj_easy", "duel_journey", 0.8), ("dj_medium", "duel_journey", 0.7), ("dj_hard", "duel_journey", 0.6),
            ("dj_very_hard", "duel_journey", 0.45), ("play_offs_1", "play_offs", 0.65), ("play_offs_2", "play_offs", 0.55),
            ("play_offs_3", "play_offs", 0.5), ("play_offs_4", "play_offs", 0.4),
        ];
        foreach (var (bot, mode, chance) in bots)
        {
            var matches = PlayAgainst(bot, mode);
            // With 500 players and 4 matches each, the standard error of a share near 0.5 is about
            // 0.011 if matches are independent, so 0.03 leaves room for chance.
            Print($"Bots that lose: {bot}", Share(matches, m => m.IsWon), chance - 0.03, chance + 0.03);
            PrintAnswers(bot, matches);
        }
    }

    /// <summary>Prints how bots answer the player's points, and whether their luck seems to follow the player's.</summary>
    private static void PrintAnswers(string bots, List<PlayedMatch> matches)
    {
        var answers = matches.SelectMany(m => m.Answers).ToList();
        Console.WriteLine($"{bots}, by the player's lead     turns   points   {BigTurn:N0} and more   {HugeTurn:N0} and more");
        foreach (var (least, most) in _leads)
        {
            var those = answers.Where(a => a.Lead >= least && a.Lead < most).Select(a => a.Theirs).ToList();
            PrintTurns(most == int.MaxValue ? $"{least:N0} and more" : least == int.MinValue ? "behind" : $"{least:N0} to {most:N0}", those);
        }

        var own = answers.ConvertAll(a => a.Mine);
        PrintTurns("the player's own", own);
        var toLeads = answers.Where(a => a.Lead >= ClearLead).Select(a => a.Theirs).ToList();
        PrintBeside($"{bots}: big turns when behind, vs. player", toLeads, own, BigTurn, 1.5);
        PrintBeside($"{bots}: huge turns when behind", toLeads, own, HugeTurn, 1);
        var (mine, theirs) = (answers.Average(a => a.Mine), answers.Average(a => a.Theirs));
        // The covariance of both sides' points. Divided by the root of the product of their
        // variances, it gives the correlation: 0 if there is no linear link, 1 if the bot's points
        // rise exactly in line with the player's.
        double together = answers.Average(a => (a.Mine - mine) * (a.Theirs - theirs));
        Print(
            $"{bots}: correlation with player's points",
            together / Math.Sqrt(answers.Average(a => Math.Pow(a.Mine - mine, 2)) * answers.Average(a => Math.Pow(a.Theirs - theirs, 2))), 0, 0.3);
        // OfType drops the matches without a last answer.
        var last = matches.Select(m => m.LastAnswer).OfType<(int Lead, int Theirs)>().ToList();
        // Divides the share of actual comebacks by the average chance that DiceLuck gives for
        // them. The bot must beat the lead, not just equal it, so a lead of 300 is looked up as
        // 350. A ratio of 1 means no more comebacks than by luck.
        Print($"{bots}: comebacks in last turn, vs. luck", last.Average(a => a.Theirs > a.Lead ? 1.0 : 0) / last.Average(a => _luck.FindChance(a.Lead + 50)), 0, 1.2);
    }

    /// <summary>
    /// Prints how much more often the bot's answers are this big than the player's own turns. The number of answers is small, so the range allows for
    /// two standard errors.
    /// </summary>
    private static void PrintBeside(string name, List<int> answers, List<int> own, int points, double most)
    {
        double usual = ShareOf(own, points);
        // The root is the standard error of the ratio if the true ratio is at its limit and the
        // player's share is exact. With a limit of 1.5, a usual share of 0.1 and 300 answers, it
        // is about 0.21, so the range ends near 1.91. The player must have some turns this big,
        // since the share is a divisor.
        Print(name, ShareOf(answers, points) / usual, 0, most + (2 * Math.Sqrt(most * (1 - (most * usual)) / usual / answers.Count)));
    }

    private static void PrintTurns(string name, List<int> turns) =>
        Console.WriteLine($"    {name,-24} {turns.Count,8} {turns.DefaultIfEmpty(0).Average(),8:F0} {ShareOf(turns, BigTurn),16:P0} {ShareOf(turns, HugeTurn),16:P0}");

    /// <summary>
    /// An empty list gives 0 instead of an exception, as a range of leads may have no answers.
    /// </summary>
    private static double ShareOf(List<int> turns, int points) => turns.Select(turn => turn >= points ? 1.0 : 0).DefaultIfEmpty(0).Average();

    private static List<PlayedMatch> PlayAgainst(string bot, string mode)
    {
        using var game = new PlayedGame(0);
        // The template can only be looked up in an open game, so one is created just for that. The
        // name gets a prefix: "dj_easy" becomes "e_bot_difficulty_dj_easy".
        return PlayAgainst(GameState.Player.GetEntityTemplateByNameThisIsExpensive($"e_bot_difficulty_{bot}")!.EntityTemplateId, mode);
    }

    /// <summary>Plays a regular player's matches against bots of one difficulty.</summary>
    private static List<PlayedMatch> PlayAgainst(int bot, string mode = "classic") =>
    [
        .. Enumerable.Range(0, Players).SelectMany(seed =>
        {
            using var game = new PlayedGame(seed);
            GameState.Player.PlayerStats = new() { GamesPlayed = 50, BotGamesPlayed = 50, BotGamesWon = 28, AverageScore = 4500 };
            // ToList plays the matches now. A lazy query would only start them after the game has
            // been disposed of.
            return Enumerable.Range(0, 4).Select(_ => PlayedGame.Play(mode: mode, bot: bot)).ToList();
        }),
    ];

    private static List<PlayedMatch> PlayCareer(int seed)
    {
        using var game = new PlayedGame(seed);
        // Run relies on the practice match being at index 0. The 19 others follow in the same
        // game.
        List<PlayedMatch> matches = [PlayedGame.Play(LocalMatchType.Practice, "ftue")];
        while (matches.Count < MatchesEach)
        {
            matches.Add(PlayedGame.Play());
        }

        return matches;
    }

    /// <summary>
    /// Without matches the share is 0, which misses a target that starts above 0.
    /// </summary>
    private static double Share(IEnumerable<PlayedMatch> matches, Func<PlayedMatch, bool> isMeant) =>
        matches.Select(m => isMeant(m) ? 1.0 : 0).DefaultIfEmpty(0).Average();

    /// <summary>Prints a number and the range that it should be in.</summary>
    internal static void Print(string name, double value, double least, double most) =>
        Console.WriteLine($"{name,-42} {value,8:F2}   target {least:F2} to {most:F2}{(value < least || value > most ? "   MISSED" : "")}");
}
