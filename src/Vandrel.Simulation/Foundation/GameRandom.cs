/*
 * Supplies the random draws, each from the stream its RandType names. NoSeed draws advance one
 * 64-bit state through Next; the others go to VndRandom, which steps the stream's entry in seeds
 * and returns it. The seed therefore is the stream's position, and storing it is enough to
 * continue there. A stream without a seed takes its first one from the unseeded state when it is
 * first read. The number and order of draws on a stream decide later results, so an added draw
 * shifts them.
 */
using System.Numerics;

namespace Vandrel.Simulation;

/// <summary>Which source a draw uses. Rewards draw from streams of their own, so that loading a save again changes no outcome.</summary>
public enum RandType { NoSeed, Artifact, Lootpack, Trinket, CharmPack, CharmDraft, CursedGate, NewCurses }

/// <summary>All chance of one game: seven seeded streams that the save keeps, and one source for everything that needn't repeat.</summary>
public sealed class GameRandom
{
    /// <summary>
    /// Indexed by RandType, so the length has to cover all its values. 0 marks a stream without a
    /// seed.
    /// </summary>
    readonly int[] seeds = new int[8];
    ulong state;

#pragma warning disable RS0030 // The one place where chance enters the game.
    public GameRandom() : this(Random.Shared.Next()) { }
#pragma warning restore RS0030

    public GameRandom(int seed)
    {
        vnd = new VndRandom(this);
        Reseed(seed);
    }

    public VndRandom vnd { get; }

    /// <summary>
    /// Reading a seed may create it, which advances the unseeded state. Setting 0 draws a new one.
    /// </summary>
    public int seedArtifact { get => GetSeed(RandType.Artifact); set => SetSeed(RandType.Artifact, value); }
    public int seedLootpack { get => GetSeed(RandType.Lootpack); set => SetSeed(RandType.Lootpack, value); }
    public int seedTrinket { get => GetSeed(RandType.Trinket); set => SetSeed(RandType.Trinket, value); }
    public int seedCharmpack { get => GetSeed(RandType.CharmPack); set => SetSeed(RandType.CharmPack, value); }
    public int seedCharmdraft { get => GetSeed(RandType.CharmDraft); set => SetSeed(RandType.CharmDraft, value); }
    public int seedCursedGate { get => GetSeed(RandType.CursedGate); set => SetSeed(RandType.CursedGate, value); }
    public int seedNewCurses { get => GetSeed(RandType.NewCurses); set => SetSeed(RandType.NewCurses, value); }

    /// <summary>Makes everything that follows repeatable, except streams that have a seed already.</summary>
    public void Reseed(int seed) => state = (ulong)seed;

    public int GetSeed(RandType randType)
    {
        // Passing 0 makes SetSeed draw a seed, so the caller gets a number other than 0.
        if (seeds[(int)randType] == 0) SetSeed(randType, 0);
        return seeds[(int)randType];
    }

    /// <summary>0 means "not seeded yet" and is never kept.</summary>
    public void SetSeed(RandType randType, int seed)
    {
        while (seed == 0) seed = (int)(uint)(Next() >> 32);
        seeds[(int)randType] = seed;
    }

    public float GetRandomFloat(float min, float max, RandType randType = RandType.NoSeed) => (max - min) * Draw(randType) + min;

    public double GetRandomDouble(double min, double max, RandType randType = RandType.NoSeed) => (max - min) * Draw(randType) + min;

    public int GetRandomInt(int min, int exclusiveMax, RandType randType = RandType.NoSeed)
    {
        // Scales 32 random bits to the range by multiplying and keeping the upper half: with a
        // range of 10, 0x80000000 gives 5. An empty range returns min without drawing.
        if (randType == RandType.NoSeed)
            return exclusiveMax <= min ? min : min + (int)(((Next() >> 32) * (ulong)((long)exclusiveMax - min)) >> 32);
        var drawn = GameMath.FloorToInt(vnd.GetFloat(randType) * (exclusiveMax - min) + min);
        // A stream's fraction can be exactly 1.
        return Math.Max(min, Math.Min(drawn, exclusiveMax - 1));
    }

    /// <summary>
    /// The strict comparison makes a probability of 0 fail every time. A draw is spent whatever the
    /// probability, so the stream moves on equally.
    /// </summary>
    public bool GetProbabilityOutcome(float probability, RandType randType = RandType.NoSeed) => Draw(randType) < probability;

    /// <summary>
    /// Picks an index in proportion to its weight. Weights 1, 3 and 6 with a draw of 0.25 give the
    /// target 2.5; the running sums are 1 and 4, so index 1 wins. Weights must not be negative.
    /// </summary>
    public int GetRouletteOutcome(IReadOnlyList<float> weights, RandType randType = RandType.NoSeed)
    {
        var total = 0f;
        for (var i = 0; i < weights.Count; i++) total += weights[i];
        var target = total * Draw(randType);
        var sum = 0f;
        for (var i = 0; i < weights.Count; i++)
        {
            sum += weights[i];
            if (target < sum) return i;
        }
        // Reached when the target isn't below the full sum, as with a fraction of exactly 1 or
        // with weights that are all 0. The first usable weight wins; without one each index is
        // equally likely, and an empty list gives 0.
        for (var i = 0; i < weights.Count; i++)
            if (weights[i] != 0) return i;
        return GetRandomInt(0, weights.Count);
    }

    /// <summary>
    /// The draws are independent, so an index can come up more than once.
    /// </summary>
    public int[] GetRouletteOutcome(IReadOnlyList<float> weights, int count, RandType randType = RandType.NoSeed)
    {
        var outcomes = new int[count];
        for (var i = 0; i < count; i++) outcomes[i] = GetRouletteOutcome(weights, randType);
        return outcomes;
    }

    public Vector2 GetRandomPointInUnitCircle()
    {
        // The root spreads points evenly over the area. The inner half of the radius holds a
        // quarter of it, and a draw of 0.25 gives just 0.5; without the root, points would crowd
        // the centre.
        var (sin, cos) = MathF.SinCos(Draw() * MathF.Tau);
        return new Vector2(cos, sin) * MathF.Sqrt(Draw());
    }

    public T GetRandomListElement<T>(IReadOnlyList<T> list, RandType randType = RandType.NoSeed) => list[GetRandomInt(0, list.Count, randType)];

    /// <summary>
    /// The list must not be empty. The remaining items keep their order.
    /// </summary>
    public T PopRandomItem<T>(List<T> list, RandType randType = RandType.NoSeed)
    {
        var index = GetRandomInt(0, list.Count, randType);
        var item = list[index];
        list.RemoveAt(index);
        return item;
    }

    public void Shuffle<T>(IList<T> list)
    {
        // Each place from the end swaps with one at or before it. Including k itself lets an item
        // stay where it is.
        for (var k = list.Count - 1; k > 0; k--)
        {
            var i = GetRandomInt(0, k + 1);
            (list[i], list[k]) = (list[k], list[i]);
        }
    }

    /// <summary>Heavier items tend to come first.</summary>
    public void ShuffleWeighted<T>(List<T> list) where T : IProvideWeight
    {
        List<float> weights = [.. list.Select(item => item.GetWeight())];
        // Places before p are final. weights[r] belongs to list[p + r], so both lists lose the
        // drawn entry in the same turn to stay aligned.
        for (var p = 0; p < list.Count; p++)
        {
            var r = GetRouletteOutcome(weights);
            var item = list[p + r];
            list.RemoveAt(p + r);
            list.Insert(p, item);
            weights.RemoveAt(r);
        }
    }

    /// <summary>
    /// Takes the top 24 bits, as many as a float holds exactly, so the unseeded fraction stays
    /// below 1.
    /// </summary>
    float Draw(RandType randType = RandType.NoSeed) =>
        randType == RandType.NoSeed ? (Next() >> 40) * (1f / (1 << 24)) : vnd.GetFloat(randType);

    // SplitMix64: small, fast, and any seed is a good one.
    ulong Next()
    {
        var z = state += 0x9E3779B97F4A7C15;
        z = (z ^ (z >> 30)) * 0xBF58476D1CE4E5B9;
        z = (z ^ (z >> 27)) * 0x94D049BB133111EB;
        return z ^ (z >> 31);
    }

    /// <summary>The seeded streams: one linear congruential step per draw. Saves depend on these exact numbers.</summary>
    public sealed class VndRandom
    {
        public const int m = 2147483647;
        public const int a0 = 1664525, c0 = 1013904223;
        public const int a1 = 22695477, c1 = 1;
        public const int a2 = 1103515245, c2 = 12345;
        public const int a3 = 134775813, c3 = 1;
        public const int a4 = 48271, c4 = 0;

        readonly GameRandom owner;

        internal VndRandom(GameRandom owner) => this.owner = owner;

        /// <summary>
        /// The product wraps around as an int before the remainder is taken, so results can be
        /// negative.
        /// </summary>
        public static int GetInt0(int seed) => unchecked(seed * a0 + c0) % m;
        public static int GetInt1(int seed) => unchecked(seed * a1 + c1) % m;
        public static int GetInt2(int seed) => unchecked(seed * a2 + c2) % m;
        public static int GetInt3(int seed) => unchecked(seed * a3 + c3) % m;
        public static int GetInt4(int seed) => unchecked(seed * a4 + c4) % m;

        public int GetInt(RandType rt)
        {
            // Checked first, because the last case of the switch would accept any value.
            // CharmDraft, CursedGate and NewCurses share that formula but keep separate seeds.
            if (rt is <= RandType.NoSeed or > RandType.NewCurses) throw new NotImplementedException($"No stream for {rt}");
            var seed = owner.GetSeed(rt);
            owner.SetSeed(rt, rt switch
            {
                RandType.Artifact => GetInt0(seed),
                RandType.Lootpack => GetInt1(seed),
                RandType.Trinket => GetInt2(seed),
                RandType.CharmPack => GetInt3(seed),
                _ => GetInt4(seed),
            });
            // Read back and not taken from the formula, since SetSeed replaces a result of 0.
            return owner.GetSeed(rt);
        }

        /// <summary>
        /// Drops the sign of the step. Numbers close to 2147483647 round up to 2147483648 as a
        /// float, which makes the fraction exactly 1.
        /// </summary>
        public float GetFloat(RandType rt) => MathF.Abs((float)GetInt(rt)) * (1f / 2147483648f);
    }
}
