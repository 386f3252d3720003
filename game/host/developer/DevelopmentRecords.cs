namespace OrrisKit.DevelopmentTools
{
    /// <summary>Marks a scene in which pictures are taken.</summary>
    public sealed class ScreenshotCapturer : Component
    {
        internal bool _isCapturing;
    }
}

namespace Tarvello
{
    /// <summary>What researches cost a test player, and when.</summary>
    public sealed class ResearchRecorderSaveData
    {
        public double Timestamp { get; set; }
        public Dictionary<int, long> IdToPrice { get; set; } = [];
        public Dictionary<int, Dictionary<int, long>> LevelToIdToPrice { get; set; } = [];
    }
}
