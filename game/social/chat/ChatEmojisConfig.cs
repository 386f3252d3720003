namespace TarvelLogic;

public sealed class ChatEmojisConfig;
