/*
 * Cuts the text into stretches of equal level and chains those that an isolate separates, so that
 * the text around the isolate is resolved as if it were one neutral character. The levels must
 * come from BidiEmbeddings and still be unraised. The full list is built before returning because
 * the resolver changes levels while Bidi walks through it, which would falsify later comparisons.
 */
namespace Studio.Engine;

/// <summary>Collects the characters that are resolved together: runs of one level, joined across isolates (X10).</summary>
internal static class BidiRuns
{
    /// <summary>Returns the indices of each sequence, and the directions before and after it.</summary>
    public static List<(int[] Run, BidiClass Start, BidiClass End)> Of(BidiClass[] classes, int[] partners, byte[] levels, bool[] removed, byte paragraph)
    {
        // Runs hold positions in this array, not in the text, so removed characters neither split
        // a run nor count as neighbours.
        int[] seen = [.. Enumerable.Range(0, classes.Length).Where(i => !removed[i])];
        var found = new List<(int[], BidiClass, BidiClass)>();
        var runs = new List<(int From, int To)>();
        var runOf = new Dictionary<int, int>();
        for (int from = 0, to; from < seen.Length; from = to)
        {
            for (to = from + 1; to < seen.Length && levels[seen[to]] == levels[seen[from]]; to++)
            {
            }

            runOf[seen[from]] = runs.Count;
            runs.Add((from, to));
        }

        foreach (var run in runs)
        {
            int first = seen[run.From];
            // This run is appended to the one that ends with its initiator, so starting here would
            // resolve it twice.
            if (classes[first] == BidiClass.PDI && partners[first] >= 0)
            {
                continue;
            }

            var indexes = new List<int>();
            var part = run;
            while (true)
            {
                indexes.AddRange(seen[part.From..part.To]);
                int last = seen[part.To - 1];
                // For "a RLI b PDI c" with levels 0 0 1 0 0, the first run ends at RLI and
                // continues at PDI, giving indices 0, 1, 3, 4. Index 2 forms its own sequence.
                if (!BidiClasses.OpensIsolate(classes[last]) || partners[last] < 0 || !runOf.TryGetValue(partners[last], out int next))
                {
                    break;
                }

                part = runs[next];
            }

            byte level = levels[first];
            byte before = run.From == 0 ? paragraph : levels[seen[run.From - 1]];
            // An initiator at the end has no reachable terminator, so the paragraph's level stands
            // in for what follows.
            bool isOpen = BidiClasses.OpensIsolate(classes[seen[part.To - 1]]);
            byte behind = part.To == seen.Length || isOpen ? paragraph : levels[seen[part.To]];
            // The higher level decides each edge: a run of level 0 after one of level 1 starts
            // with R.
            found.Add(([.. indexes], Side(Math.Max(level, before)), Side(Math.Max(level, behind))));
        }

        return found;
    }

    private static BidiClass Side(byte level) => (level & 1) == 1 ? BidiClass.R : BidiClass.L;
}
